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
        ButtonAnim->SetActive(true);
        return ButtonAnim->NewAnimationForAtlass("Craft/Animations/Melt/furnace", {.Speed = 1.5f});
    }

    void Gorn::RevialGorn()
    {
        static constexpr const char* Colors[] = {"Text", "Rare", "Epic", "Legendary"};
        ButtonAnim->SetActive(false);
        Inside->SetActive(true);
        GornRarityImage->Sprite = Resources::Load<Sprite>("Craft/Melt/Gorn/" + NameOf(State.RarType));
        StatLabel->Content = LocalText::Get("MeltRarity" + NameOf(State.RarType));
        StatLabel->Color = Theme::Current().ColorOf(Colors[ToNumber(State.RarType)]);
        luck->FillAmount = static_cast<float>(State.luckStat) / Furnace::MostLuck;
        StatList->DestroyChildrenNow();
        for (const auto stat : State.GainStats)
            Clone(Templates::Find<Image>("UI/Lobby/Picture"), {.Parent = StatList})->Sprite =
                Resources::Load<Sprite>(s_statInfo::IconPath(stat));
    }

    void Gorn::ShowLock()
    {
        Locker->Sprite = Resources::Load<Sprite>(State.IsLocked ? "Craft/Melt/LockerOn" : "Craft/Melt/LockerOff");
    }

    void Gorn::PulseStat(EStat stat)
    {
        for (int index = 0; const auto gain : State.GainStats)
            if (auto* icon = StatList->Child(index++); gain == stat)
                Tweens::Scale(icon->GetTransform(), 1.3f, 0.3f).SetLoops(-1, ELoop::BackAndForth);
    }
}
