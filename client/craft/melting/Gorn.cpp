/*
 * Draws one furnace in steps that the melting controller calls in order. Ignite starts the fire
 * and hands its animation back, so the caller can decide what follows its end. RevialGorn then
 * swaps the fire for the picture, luck bar and gain icons held in State. ShowLock and PulseStat
 * add to that view.
 */
#include "client/craft/melting/Gorn.h"

#include "base/Records.h"
#include "client/craft/board/s_statInfo.h"
#include "client/ui/LocalText.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(Gorn)

    Ref<CustomAnimation::Animate> Gorn::Ignite()
    {
        constexpr float Glow = 0.5f;
        Tweens::Kill(*GornRareImage);
        GornRareImage->SetActive(true);
        GornRareImage->SetAlpha(0);
        // Two loops back and forth raise the glow from 0 to 0.5 and bring it down to 0 again.
        Tweens::Fade(*GornRareImage, Glow, 1).SetLoops(2, ELoop::BackAndForth);
        ButtonAnim->SetActive(true);
        return ButtonAnim->NewAnimationForAtlass("Craft/Animations/Melt/furnace", {.Speed = 1.5f});
    }

    void Gorn::RevialGorn()
    {
        // Indexed by the number of the rarity, so the order must follow ERarety.
        static constexpr const char* RarColor[] = {"Text", "Rare", "Epic", "Legendary"};
        ButtonAnim->SetActive(false);
        Inside->SetActive(true);
        const auto picture = "Craft/Melt/Gorn/" + NameOf(State.RarType);
        GornRarityImage->Sprite = Resources::Load<Sprite>(picture);
        GornRarityModelImage->Sprite = Resources::Load<Sprite>(picture + "Model");
        StatLabel->Content = LocalText::Get("MeltRarity" + NameOf(State.RarType));
        StatLabel->Color = Theme::Current().ColorOf(RarColor[ToNumber(State.RarType)]);
        luck->FillAmount = static_cast<float>(State.luckStat) / Furnace::MostLuck;
        // PulseStat finds icons by position, so those of the last roll must be gone first.
        StatList->DestroyChildrenNow();
        for (const auto stat : State.GainStats)
            Clone(Templates::Find<Image>("UI/Lobby/Picture"), {.Parent = StatList})->Sprite =
                Resources::Load<Sprite>(s_statInfo::IconPath(stat));
    }

    void Gorn::ShowLock(bool canBuy)
    {
        Locker->Sprite = Resources::Load<Sprite>(State.IsLocked ? "Craft/Melt/LockerOn" : "Craft/Melt/LockerOff");
        Locker->GetComponentAbove<Button>()->SetInteractable(canBuy &&
                                                             State.RarType != ERarety::Regular); // which cannot fall
    }

    void Gorn::PulseStat(EStat stat)
    {
        // The index advances with each gain, matching or not: for Red, Slot, Red a pulse of Red
        // takes children 0 and 2.
        for (int index = 0; const auto gain : State.GainStats)
            if (auto* icon = StatList->Child(index++); gain == stat)
                Tweens::Scale(icon->GetTransform(), 1.3f, 0.3f).SetLoops(-1, ELoop::BackAndForth);
    }
}
