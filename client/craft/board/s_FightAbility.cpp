#include "client/craft/board/s_FightAbility.h"

#include "base/Records.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/session/CraftController.h"

namespace Trelvane::Client
{
    RECORDS(s_FightAbility)

    void s_FightAbility::Show(const Fight& fight, std::function<void()> then)
    {
        auto& view = Object::Create("Fight", UILinks::I->AbilityOnCell).AddComponent<s_FightAbility>();
        view.GetTransform().SetLocalPosition(
            (CellCover::LocalOf(fight.At) + CellCover::LocalOf(fight.Against.value_or(fight.At))) / 2);
        view.Run(view.Play(fight, std::move(then)));
    }

    Routine s_FightAbility::Play(Fight fight, std::function<void()> then)
    {
        ShowArrows(fight, false);
        PlayBoardSound("battle_evil_good_swords");
        const Link<Component> swords = &CraftController::I->CreateAnimationForAtlass(
            GetTransform().Position().XY(), *UILinks::I->EffectUIOn, "Craft/Animations/Abilitys/Shows/combat/swords");
        while (swords)
            co_await NextFrame();

        PlayBoardSound("battle_evil_good_glass_crash");
        const auto arrow = ShowArrows(fight, true);
        while (arrow)
            co_await NextFrame();
        DestroyObject();
        then();
    }

    Link<Component> s_FightAbility::ShowArrows(const Fight& fight, bool isDecided)
    {
        constexpr float Reach = 62; // from the middle of the fight
        Link<Component> shown;
        for (const auto& arrow : fight.Arrows)
        {
            const auto side = (CellCover::LocalOf(arrow.From) - GetTransform().LocalPosition()).Unit();
            const auto* points = side.X != 0 ? "Left" : side.Y > 0 ? "Down" : "Up";
            const auto* word = isDecided && arrow.IsGood != fight.IsWonByGood ? "Crash" : arrow.IsGood ? "Blue" : "Red";
            auto& player = CraftController::I->CreateAnimationForAtlass(
                GetTransform().ToWorld(side * Reach).XY(), *UILinks::I->EffectUIOn,
                fmt::format("Craft/Animations/FightArrows/Arrow{}{}{}", fight.Against ? "Small" : "Big", points, word));
            if (const auto scale = player.GetTransform().Scale(); side.X < 0)
                player.GetTransform().SetScale({-scale.X, scale.Y, scale.Z});
            shown = &player;
        }
        return shown;
    }
}
