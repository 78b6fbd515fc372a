/*
 * Sends the codes that the player writes and plays the server's answers back in the same fields.
 * Opening the window subscribes it to the account and to both answers; each request goes through
 * Await, which counts it and starts a timer, and each answer takes one off the count. Message then
 * shows the outcome in the field's placeholder and ends with the text that is to stay there.
 */
#include "client/services/ReferallsLobbyController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyMessages.h"
#include "common/player/Player.h"
#include "common/protocol/people/Referer.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/texts/TextResource.h"
#include "platform/device/DeviceInfo.h"

namespace Trelvane::Client
{
    RECORDS(ReferallsLobbyController)

    namespace
    {
        PlayerAccount& Account()
        {
            return PlayerModel::I->Player->Account;
        }
    }

    void ReferallsLobbyController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Listen(game.OnChangePlayerAccount, &ReferallsLobbyController::ChangeRefField);
        Listen(game.OnReferalCode, &ReferallsLobbyController::OnReferalCode);
        Listen(game.OnChengeReferalCode, &ReferallsLobbyController::OnChengeReferalCode);
        Delay(0, // the fields make their parts when they wake, after this
              [this]
              {
                  _inputField->Placeholder->Content = TextResource::ВведитеКодПригласившегоВас;
                  _inputFieldToChenge->Placeholder->Content = Account().ReferalCode;
                  _inputField->Placeholder->Color = _inputFieldToChenge->Placeholder->Color = Color::White;
                  ChangeRefField();
              });
    }

    void ReferallsLobbyController::OnDisable()
    {
        // A timer that still fires after this finds nothing awaited and stays silent.
        awaited_ = 0;
    }

    void ReferallsLobbyController::ChangeRefField()
    {
        // The account decides: with an inviter the field shows his code and is locked, without one
        // it is empty and open. Runs at opening and again whenever the account changes.
        const auto& inviter = Account().Referer;
        CodeRegistered = inviter != nullptr;
        _inputField->SetContent(inviter ? inviter->Code : "");
        _inputField->SetInteractable(!inviter);
        SendRefCodeText->SetActive(CodeRegistered);
    }

    // ---- asking ----

    void ReferallsLobbyController::SendReferalToServer()
    {
        if (_inputField->Content().empty())
            return;
        ServerController::Game->SendReferralCode(_inputField->Content(), DeviceInfo::Get().Id, false);
        Await();
    }

    void ReferallsLobbyController::ChengeReferalCode()
    {
        if (_inputFieldToChenge->Content().empty())
            return;
        ServerController::Game->ChengeReferralCode(_inputFieldToChenge->Content());
        Await();
    }

    // A request that the server does not even consider brings no event.
    void ReferallsLobbyController::Await()
    {
        constexpr float Seconds = 5;
        ++awaited_;
        // One timer serves all requests and starts anew with each: asked at 0 and at 3 seconds,
        // the check comes at 8.
        patience_.Stop();
        patience_ = Delay(Seconds,
                          [this]
                          {
                              // The count is cleared as it is read, so two unanswered requests
                              // bring one message, and IsWaiting is false again.
                              if (std::exchange(awaited_, 0) > 0)
                                  LobbyMessages::Tell("CodeNotTaken");
                          });
    }

    // ---- the answers ----

    void ReferallsLobbyController::OnReferalCode(const ReferalCodeRequest& answer)
    {
        // An answer may come after the timer has cleared the count. Without the floor it would
        // leave -1, and the next request would then not count as waiting.
        awaited_ = std::max(0, awaited_ - 1);
        if (answer.requestResult != EReferralRequestResult::Success)
        {
            Run(Message(false, LocalText::Get("Referral" + NameOf(answer.requestResult)),
                        TextResource::ВведитеКодПригласившегоВас, _inputField));
            return;
        }
        CodeRegistered = true;
        // Locked at once, without waiting for the account to change.
        _inputField->SetInteractable(false);
        Run(Message(true, answer.Code, answer.Code, _inputField));
    }

    void ReferallsLobbyController::OnChengeReferalCode(const ChengeReferalCodeRequest& answer)
    {
        using enum Common::EChengeReferalCodeResult;
        awaited_ = std::max(0, awaited_ - 1);
        // Stored before the message starts, because the account's code is the text that stays in
        // the field: the new one on success, the old one otherwise.
        if (answer.result == Success)
            Account().ReferalCode = answer.newCode;
        const auto message = answer.result == Success           ? answer.newCode
                             : answer.result == CodeAlreadyUsed ? TextResource::УжеИспользуется
                                                                : LocalText::Get("CodeChangedToday");
        Run(Message(answer.result == Success, message, Account().ReferalCode, _inputFieldToChenge));
    }

    // The texts are taken by value because the routine goes on after its caller has returned;
    // references to the caller's temporaries would dangle after the first wait.
    Routine ReferallsLobbyController::Message(bool success, std::string message, std::string lastMessage,
                                              Link<TextInput> field)
    {
        auto& line = *field->Placeholder;
        line.HasTags = false;
        line.Color = success ? Color::Green : Color::Red;
        // Copied before the field is emptied, which is what lets the placeholder be seen. What was
        // typed stays for half a second in the colour of the outcome, then the message for two
        // seconds.
        line.Content = field->Content();
        field->SetContent("");
        co_await Seconds{0.5f};
        line.Content = message;
        co_await Seconds{2};
        line.Color = Color::White;
        line.Content = lastMessage;
    }
}
