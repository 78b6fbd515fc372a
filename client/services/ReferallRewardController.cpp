/*
 * Opens a window with the outcome of an invitation code and fills it by the server's result. Show
 * does this at most once in a run; OnReferalCode then sets the words and, on success, a button for
 * each present. Every present taken comes back through OnTake, which closes the window after the
 * last.
 */
#include "client/services/ReferallRewardController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/Referer.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(ReferallRewardController)

    void ReferallRewardController::Show(const ReferalCodeRequest& code)
    {
        // The order matters: without the play interface the flag isn't touched, so a later call
        // can still show the window.
        if (!UIPlayController::I || std::exchange(wasUsed_, true))
            return;
        const auto window = UIObjects::ReferallRewardController();
        UIPlayController::I->ShowWindow(ESubScreen::OuterReferal, window->GetObject());
        window->OnReferalCode(code);
    }

    void ReferallRewardController::OnReferalCode(const ReferalCodeRequest& code)
    {
        const bool isNew = code.requestResult == EReferralRequestResult::Success;
        Title->Content = LocalText::Get(isNew ? "InviteWelcome" : "InviteNoReward");
        Message->Content = MessageOf(code);
        // Any result but success gives an empty list, so no present is offered beside the
        // explanation.
        bonuses_.ShowAll(isNew ? code.Bonuses : std::vector<PlayerBonus>(), *BonusPrefab, *BonusRoot,
                         [this](const PlayerBonus& bonus, SimpleBonusButton& button)
                         { button.Show(bonus, [this] { OnTake(); }); });
    }

    std::string ReferallRewardController::MessageOf(const ReferalCodeRequest& code)
    {
        using T = TextResource;
        switch (code.requestResult)
        {
        case EReferralRequestResult::Success:
        {
            // The account may hold no inviter, and the greeting then goes without a name.
            const auto& inviter = PlayerModel::I->Player->Account.Referer;
            return fmt::format("{} {} {}", T::БоевойТревлан, inviter ? inviter->Name : "", T::ЖдетВасНаПоляхСражений);
        }
        case EReferralRequestResult::CodeAlreadyUsed: return T::НаДанномАккаунтеУжеПолученыПриглосительныеНаграды;
        case EReferralRequestResult::DeviceAlreadyExists: return T::НаДанномУстройствеУжеПолученаНаграда;
        case EReferralRequestResult::PlayerNotFound:
            return fmt::format("{} {} {}", T::ИгрокСРеферальнымКодом, code.Code, T::НеНайден);
        case EReferralRequestResult::SenderSelf: return T::НельзяЗарегестрироватьСобственныйКод;
        }
        // A result that has no case above leaves the message empty.
        return {};
    }

    // The window goes with the last of them.
    void ReferallRewardController::OnTake()
    {
        // OnEnable starts the count at zero, so with three presents the third one taken starts the
        // delay of a second.
        if (++taken_ == static_cast<int>(bonuses_.Sources.size()))
            Delay(1, [] { UIPlayController::I->CloseCurrentUI(); });
    }
}
