/*
 * Shows the bonuses of a daylik as a pooled list of rows, each with the bonus and, if there is
 * one, the result it counts towards. A click on a row locks its button, plays an animation and,
 * after a short delay, asks the server for the bonus.
 */
#include "client/quests/cards/DaylikBonusesController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/rewards/EWinResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(DaylikBonusesController, DaylikBonusController)

    void DaylikBonusesController::Show(const Ref<Daylik>& daylik)
    {
        Info->Content = TextResource::ВыжившиеКоторымТыОбеспечилЗащиту;
        Bonuses.ShowAll(daylik->Bonuses, *BonusPrefab, *BonusRoot,
                        [&](const PlayerBonus& bonus, DaylikBonusController& row) { row.Show(daylik, bonus); });
    }

    void DaylikBonusController::Show(const Ref<Daylik>& daylik, const PlayerBonus& b)
    {
        constexpr float blink = 0.3F;

        // Copied because the click comes long after this call, when the arguments may be gone.
        bonus_ = b;
        daylik_ = daylik;
        SceneComponentsExt::SetOnClick(*BonusButton, [this] { UseBonuse(); });
        // A pooled row may have been used before, and its button would still be locked by
        // UseBonuse.
        BonusButton->SetInteractable(true);
        BonusImage->Sprite = ImageExt::GetSprite(b.Id);
        BonusCount->Content = "X" + std::to_string(b.Count);
        BonusInfo->Content = TextLocalExt::Name(b.Id);
        // Not every bonus has a matching result; without one the target picture is hidden and its
        // texts are emptied, so nothing stays from an earlier bonus.
        const auto result = PlayerModel::I->TerraPlayer->GetResults(b.Id);
        TargetImage->SetActive(result.has_value());
        TargetCount->Content = result ? std::to_string(result->N) : "";
        TargetInfo->Content = result ? TextLocalExt::GetText(result->Id) : "";
        if (result)
            TargetImage->Sprite = ImageExt::GetSprite(result->Id);
        SetActive(true);
        SceneComponentsExt::DoBlinkMin(BonusImage->GetTransform(), blink, -1); // the plate would grow into the next
    }

    void DaylikBonusController::UseBonuse()
    {
        constexpr float seen = 0.3F;

        BonusButton->SetInteractable(false); // it is given once
        UIImages::ShowUIAnimationGexaedr(BonusButton->GetTransform().Position().XY());
        // The request waits so that the animation can be seen. It has no owner and captures copies
        // instead of this, so it is still sent if the row is gone by then.
        Dock::SetDelay(Ownerless, seen, [quest = daylik_, bonus = bonus_]
                       { ServerController::Game->SendGetDaylikBonus(*quest, bonus); });
    }
}
