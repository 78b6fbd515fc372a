/*
 * Fills a settings page from `PlayerModel` and sends what the player changes there to the server.
 * `OnWake` prepares the widgets and their listeners, and `OnEnable` reads the model anew, so the
 * player and his character must be there by then. A message is sent at once and kept in the model.
 * A nickname passes through a question, a request and a reply, which either leaves the field
 * locked or gives it back.
 */
#include "client/toolkit/options/OptionsController.h"

#include "base/Records.h"
#include "base/Trimmed.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperToggle.h"
#include "client/lobby/LobbyMessages.h"
#include "client/services/SocialButtonController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/windows/SettingsController.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(OptionsController)

    using State = SocialButtonController::State;

    namespace
    {
        // The code only opens the door: the server says whose account is a developer's.
        void OpenDeveloperMode()
        {
            if (DeveloperToggle::HasRights())
                DeveloperToggle::InitDev();
            else
                Log::Error(DeveloperToggle::NoRights);
        }

        // One of the two is on, and tells the button what it does.
        void Connect(Toggle& toggle, Toggle& other, SocialButtonController& button, State state)
        {
            // The silent setters keep the two listeners from setting each other off. A click on
            // the toggle that is already on is undone by them, so one of the two stays on. `state`
            // is captured by value because it ends with this call, while the widgets live on.
            SceneComponentsExt::AddListener(toggle,
                                            [&, state](bool isOn)
                                            {
                                                toggle.SetSilently(true);
                                                other.SetSilently(false);
                                                button.SetState(isOn, state);
                                            });
        }
    }

    void OptionsController::OnWake()
    {
        for (const auto& part : {SendMessageButton, SendNickButton, LockChangeNickName})
            part->SetActive(false);
        // `ShowWords` writes to `Holder`, so it has to be found first.
        Holder = ChangeNickNameInputField->Placeholder;
        ShowWords();
        PlayerOptionsExt::OnLanguage.Add(this, &OptionsController::ShowWords);

        MessageInput->OnChange.Add(this,
                                   [this](const std::string&) { SendMessageButton->SetActive(IsMessageChanged()); });
        ChangeNickNameInputField->OnChange.Add(this, [this](const std::string& nick)
                                               { SendNickButton->SetActive(!Trimmed(nick).empty()); });
        SceneComponentsExt::AddListener(*HideNameToggle, [](bool isOn) { ServerController::Game->SendHideName(isOn); });
        Connect(*SettingsToggle, *CommunityToggle, *SocialButton, State::Referall);
        Connect(*CommunityToggle, *SettingsToggle, *SocialButton, State::Community);
    }

    void OptionsController::ShowWords()
    {
        SendMessageButton->SetCaption(TextResource::СОХРАНИТЬ);
        SendNickButton->SetCaption(TextResource::СОХРАНИТЬ);
        // After an accepted change the field shows the new nickname, which a change of language
        // must not replace by the hint.
        if (!hasNewNick_)
            Holder->Content = TextResource::ОдноразоваяСменаНикнейма;
        SocialButton->SetState(true, CommunityToggle->IsOn() ? State::Community : State::Referall);
    }

    void OptionsController::OnStart()
    {
        SceneComponentsExt::AddListener(*SendMessageButton, [this] { SendMessage(); });
        SceneComponentsExt::AddListener(*SendNickButton, [this] { AskForNick(); });
    }

    void OptionsController::OnEnable()
    {
        auto& model = *PlayerModel::I;
        LockChangeNick(model.Player->Account.NickIsChange);
        // Set silently, or the listener from `OnWake` would send the server the value that was
        // just read from the model.
        HideNameToggle->SetSilently(model.Character->IsHide);
        MessageInput->SetContent(model.Character->Message); // not in Show: news of the hero come while the player types
        Listen(model.OnUpdateCharacter, &OptionsController::Show);
        Show();
    }

    void OptionsController::Show()
    {
        HeroImage->Sprite = ImageExt::GetSprite(PlayerModel::I->Character->HeroType);
        SendMessageButton->SetActive(IsMessageChanged());
    }

    bool OptionsController::IsMessageChanged() const
    {
        // Only the typed text is trimmed, as it is before it is stored: with "hi" in the model,
        // typing " hi " counts as no change and the button stays hidden.
        return PlayerModel::I->Character->Message != Trimmed(MessageInput->Content());
    }

    void OptionsController::SendMessage()
    {
        const auto& code = ConnectionSettings::I().DeveloperCode;
        // The code is compared before anything is stored, so it becomes neither the hero's message
        // nor a request to the server. An empty code matches nothing, not even an empty field.
        if (!code.empty() && MessageInput->Content() == code)
            return OpenDeveloperMode();
        auto& message = PlayerModel::I->Character->Message; // the server does not send it back
        // `message` is a reference into the model, so from here on `IsMessageChanged` compares
        // with the text that was sent.
        message = Trimmed(MessageInput->Content());
        ServerController::Game->SendHeroMessage(message);
        SendMessageButton->SetActive(false);
    }

    void OptionsController::AskForNick()
    {
        SendNickButton->SetActive(false);
        const auto nick = Trimmed(ChangeNickNameInputField->Content());
        // The answer may come when the page is gone, so the panel is held by a `Link` and tested.
        // The nickname is copied: what is sent is the one the question named, whatever the field
        // holds by then.
        const auto change = [panel = Link<OptionsController>(this), nick]
        {
            if (panel)
                panel->ChangeNick(nick);
        };
        MessageBox::I().Show(TextResource::СменитьНикнеймНа + nick + "?", change, TextResource::Да);
    }

    void OptionsController::ChangeNick(const std::string& nick)
    {
        ServerController::Game->SendNickName(nick);
        ReplyWait::Begin(*SendNickButton, OperationCode::ChangeNick,
                         [this, nick](bool isDone)
                         {
                             // A refusal also resets the flag, so the next `ShowWords` writes the
                             // hint again.
                             hasNewNick_ = isDone;
                             if (isDone)
                                 Holder->Content = nick;
                             else
                                 LobbyMessages::Tell("NickRefused");
                             // Accepted, the lock set below stays; refused, the field opens for
                             // another try.
                             LockChangeNick(isDone);
                         });
        // Locked while the reply is awaited, so that no second nickname can be typed meanwhile.
        LockChangeNick(true);
    }

    void OptionsController::LockChangeNick(bool c)
    {
        LockChangeNickName->SetActive(c);
        ChangeNickNameInputField->SetInteractable(!c);
    }
}
