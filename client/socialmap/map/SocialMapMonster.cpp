/*
 * Draws groups of monsters and the burst at their end. SocialMapMonster picks up to three figures
 * by strength and clones them from its templates; each figure then plays its atlas by itself, one
 * picture for each physics step, while the burst plays once, one picture for each frame.
 */
#include "client/socialmap/map/SocialMapMonster.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapMonsterAnimate, SocialMapMonster, SocialMapBungMonster)

    namespace
    {
        constexpr int Looks = 4;

        // The values are columns of the table of looks in Show, so their order must match it. None
        // has to be tested before it is used as an index.
        enum ESize : int
        {
            None = -1,
            Small,
            Middle,
            Big
        };

        struct Pack
        {
            int UpTo; // points of strength
            ESize Figures[3];
        };
        // Must rise in UpTo, as PackOf takes the first row that fits: 35 passes 20 and 30 and gets
        // a middle and a small figure. Above 70 it is Largest.
        constexpr Pack Packs[]{{20, {Small, None, None}}, {30, {Middle, None, None}}, {38, {Middle, Small, None}},
                               {45, {Big, None, None}},   {49, {Big, Small, None}},   {63, {Big, Middle, None}},
                               {70, {Big, Small, Small}}};
        constexpr Pack Largest{0, {Big, Middle, Small}};

        const Pack& PackOf(int strength)
        {
            const auto* pack =
                std::ranges::find_if(Packs, [strength](const Pack& row) { return strength <= row.UpTo; });
            return pack == std::end(Packs) ? Largest : *pack;
        }
    }

    void SocialMapMonsterAnimate::OnPhysicsStep()
    {
        // Tries again at each step until there is an atlas; the step that loads it shows nothing
        // yet.
        if (AnimationList.empty())
        {
            if (Atlas)
                AnimationList = Atlas->Sprites;
            return;
        }
        // Starts again after 25 steps. A shorter list is repeated within them: of 10 pictures the
        // third round stops after five.
        index = (index + 1) % Frames;
        sprite->Sprite = spriteShadow->Sprite = AnimationList[static_cast<size_t>(index) % AnimationList.size()];
    }

    void SocialMapMonster::Show(const Ref<SocialMapBuilding>& m, bool)
    {
        Monster = m;
        UnShowStrength();
        const Figure* const looks[Looks][3]{{&SmallMonster, &MiddleMonster, &BigMonster},
                                            {&SmallMonster2, &MiddleMonster2, &BigMonster2},
                                            {&SmallMonster3, &MiddleMonster3, &BigMonster3},
                                            {&SmallMonster4, &MiddleMonster4, &BigMonster4}};
        // A merged pack of an unknown look walks as the last one.
        const auto* look = looks[std::clamp(m->IdIco, 1, Looks) - 1];
        Object* const places[]{FirstMonster.Get(), SecondMonster.Get(), ThirdMonster.Get()};
        for (int i = 0; i < 3; ++i)
        {
            // Clears the figures of an earlier Show, so that a pack can be shown again with
            // another strength.
            places[i]->DestroyChildren();
            if (const auto size = PackOf(m->CountStrength).Figures[i]; size != None)
                Clone(look[size]->Get(), {.Parent = places[i]})->SetActive(true);
        }
        // The scale is multiplied onto the present one, so a second time would stretch the bar
        // again.
        if (std::exchange(isBarScaled_, true))
            return;
        constexpr int most = 3; // beyond it the bar would be longer than any pack
        // Whole twenties, squared: 45 gives 2 and a bar 4 times as wide, and from 60 on it is 9
        // times.
        const auto times = static_cast<float>(std::min(m->CountStrength / 20, most));
        auto& bar = StrengthRoot->GetTransform();
        bar.SetScale({bar.Scale().X * times * times, 1, 1});
    }

    // Reads Monster, so Show has to come first.
    void SocialMapMonster::ShowStrength()
    {
        StrengthRoot->SetActive(true);
        Strength->FillAmount = Monster->Strength;
    }

    void SocialMapMonster::UnShowStrength()
    {
        StrengthRoot->SetActive(false);
    }

    void SocialMapBungMonster::OnFrame()
    {
        if (AnimationList.empty())
        {
            // Waits until somebody has set IdAtlas, which starts at -1.
            if (IdAtlas < 0 || IdAtlas >= std::ssize(Atlas) || !Atlas[static_cast<size_t>(IdAtlas)])
                return;
            AnimationList = Atlas[static_cast<size_t>(IdAtlas)]->Sprites;
            maxIndex = static_cast<int>(AnimationList.size());
            return;
        }
        // Destroy doesn't leave the method, so the last picture is still set below. The min keeps
        // the index inside the list, even with a single picture, where 1 becomes 0.
        if (++index >= maxIndex - 1)
            Destroy();
        sprite->Sprite = AnimationList[static_cast<size_t>(std::min(index, maxIndex - 1))];
    }
}
