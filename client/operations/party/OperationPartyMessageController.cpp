/*
 * Shows the message an operation has for a party and, when the party has results, the loot, the
 * experience and the weakening of the encounter. Show decides which parts are visible and calls
 * ShowResults only after it has found results.
 */
#include "client/operations/party/OperationPartyMessageController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/operations/party/OperationItemsController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/operations/PlayerOperation.h"

namespace Trelvane::Client
{
    RECORDS(OperationPartyMessageController)

    void OperationPartyMessageController::Show(const PlayerOperation& operation, const OperationParty* party)
    {
        const auto message = operation.GetMessage(party);
        // Without a message the whole panel is hidden and its old contents stay as they were.
        SetActive(message.has_value());
        if (!message)
            return;
        MessageText->Content = *message;
        const bool hasResults = party && party->Results;
        RecievedItems->SetActive(hasResults);
        XpRoot->SetActive(hasResults);
        EnCp->SetActive(hasResults && party->State != EOperationPartyState::Victory);
        // Cleared here because ShowResults, which writes it, may not run.
        EnCpText->Content = "";
        if (hasResults)
            ShowResults(*party);
    }

    void OperationPartyMessageController::ShowResults(const OperationParty& party)
    {
        constexpr float notZero = 0.001F, percent = 100;

        const auto& info = *party.Results;
        // Keeps the divisor above zero when EnCpMax is 0.
        const float most = static_cast<float>(info.EnCpMax) + notZero;
        // At the last garrison alone, until the party marches on.
        const auto damage = static_cast<float>(party.Result > 0 ? party.Result : info.Dmg);
        const auto left = static_cast<float>(info.EnCpLast);
        // A damage of 50 out of 200 gives 24.9999, shown as 25; damage beyond the maximum shows as
        // 100.
        EnCpText->Content =
            LocalText::Get("OperationWeakened", ToIntHalfEven(std::min(percent, damage * percent / most)));
        EnCpProgress->FillAmount = left / most;
        // Reaches past the other bar by the damage: with 120 left, 50 dealt and a maximum of 200
        // the fills are about 0.6 and 0.85.
        EnCpDmgProgress->FillAmount = (damage + left) / most;
        RecievedItems->Show(info.Items);
        Xps.ShowAll(info.XP, *XpPrefab, *XpRoot, [](const Count<EMob>& xp, InfoImageController& view)
                    { view.Show(ImageExt::GetSprite(xp.Id), fmt::format("+{0}XP", xp.N)); });
    }
}
