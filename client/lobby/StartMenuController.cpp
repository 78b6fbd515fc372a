/*
 * Switches the registration page between account, progress and friends, and keeps the help text
 * that goes with them. A tab press starts a move in _logoButtons, and the tab's Show method runs
 * when that move is complete. Account and friends both use the registration panel, in different
 * views, while progress hides it. Help either appears at once through ShowHelp or is stored by
 * SetHelp until ShowInfoClick asks for it.
 */
#include "client/lobby/StartMenuController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/windows/SettingsWindow.h"
#include "common/player/Player.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/texts/TextResource.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(StartMenuController)

    void StartMenuController::OnWake()
    {
        I = this;
        JoinTab(AccauntButton, &StartMenuController::ShowAccaunt);
        JoinTab(ProgressButton, &StartMenuController::ShowProgress);
        JoinTab(ReferallButton, &StartMenuController::ShowRef);
        _logoButtons->Init();
        // Set before the click below, so that the first move already ends by opening the account
        // page.
        _logoButtons->onMoveCompleate = [this] { ShowAccaunt(); };
        _logoButtons->ClickButton(AccauntButton->GetObject());
        HideHelp();
    }

    // There is one onMoveCompleate for all tabs, so a later press replaces the page an earlier one
    // was to open. The link and the method pointer are captured by value, since the handler
    // outlives this call.
    void StartMenuController::JoinTab(const Link<Button>& button, void (StartMenuController::*show)())
    {
        button->OnClick.Add(
            [this, button, show]
            {
                _logoButtons->ClickButton(button->GetObject());
                _logoButtons->onMoveCompleate = [this, show] { (this->*show)(); };
            });
    }

    // A source that does not exist yet is skipped, and its event is then not joined by this call.
    void StartMenuController::OnEnable()
    {
        if (PlayerModel::I)
            Listen(PlayerModel::I->OnUpdatePlayerProfile, &StartMenuController::OnUpdateProfile);
        if (ServerController::Game)
            Listen(ServerController::Game->OnChangePlayerAccount, &StartMenuController::RefCodeHelpUpdate);
        Listen(GameEvents::OnNotification, &StartMenuController::OnNotification);
        if (LobbyController::I)
            Show(LobbyController::I->ShowChatButton, true);
    }

    void StartMenuController::OnDisable()
    {
        if (LobbyController::I)
            Show(LobbyController::I->ShowChatButton, false);
    }

    // ---- the help ----

    void StartMenuController::FadeInfo(float alpha)
    {
        // The running fade is ended first, or two tweens would pull the same sign towards
        // different values.
        btnTween_.Kill(true);
        if (auto* sign = ShowHelpButton->GetComponentBelow<Text>(true))
            btnTween_ = Tweens::Fade(*sign, alpha, 2);
    }

    // Text and InfoAction are kept; the button that leads to them is turned off and its sign faded
    // out.
    void StartMenuController::HideHelp()
    {
        ShowHelpButton->SetInteractable(false);
        Show(HelpButton, false);
        FadeInfo(0);
    }

    void StartMenuController::SetHelp(const std::string& help)
    {
        ShowHelpButton->SetInteractable(true);
        FadeInfo(1);
        HelpText->Content = help;
        // help is captured as a copy, because the caller's string may be gone when the player
        // asks.
        InfoAction = [this, help]
        {
            Show(HelpButton, true);
            GameEvents::OnShowInfo(help);
        };
    }

    void StartMenuController::ShowHelp(const std::string& help)
    {
        Show(HelpButton, true);
        HelpText->Content = help;
    }

    void StartMenuController::ShowInfoClick()
    {
        // Empty until the first SetHelp, and calling an empty std::function would throw.
        if (InfoAction)
            InfoAction();
    }

    void StartMenuController::ShowSettings()
    {
        SettingsWindow::OpenOrClose();
    }

    void StartMenuController::OnNotification(const InfoMessage& message)
    {
        ShowHelp(message.Message);
    }

    // ---- the tabs ----

    void StartMenuController::ShowAccaunt()
    {
        IsAccaunt = true;
        Accaunt->Show();
        // Must follow Accaunt->Show, whose SwichView sets the same button by a stricter rule; here
        // a profile is enough.
        Accaunt->CharacterGeneratorButton->SetInteractable(PlayerModel::IsPlayer);
        Show(Progress, false);
        ProgressButton->SetInteractable(PlayerModel::IsPlayer);
        Show(ReferalPanel, false);
        ReferallButton->SetInteractable(true);
        HideHelp();
    }

    void StartMenuController::ShowProgress()
    {
        if (!PlayerModel::IsPlayer) // he has logged out while the tabs moved
        {
            _logoButtons->ClickButton(AccauntButton->GetObject());
            return ShowAccaunt();
        }
        // OnUpdateProfile reads this: at false, a new profile leaves the button of the open
        // progress tab off.
        IsAccaunt = false;
        Accaunt->SwichView(RegistrationController::EView::Play); // the start button serves no hidden fields
        Progress->Show();
        Show(Accaunt, false);
        AccauntButton->SetInteractable(true);
        ProgressButton->SetInteractable(false);
        ReferallButton->SetInteractable(true);
        Show(ReferalPanel, false);
        SetHelp(TextResource::УничтожайтеПротивниковЧтобы);
    }

    void StartMenuController::ShowRef()
    {
        // True for the friends as well, since the progress tab can be opened from here too. The
        // registration panel stays visible because its Referral view makes the start button handle
        // the code.
        IsAccaunt = true;
        Show(Progress, false);
        Show(Accaunt, true);
        Accaunt->SwichView(RegistrationController::EView::Referral);
        AccauntButton->SetInteractable(true);
        ProgressButton->SetInteractable(PlayerModel::IsPlayer);
        ReferallButton->SetInteractable(false);
        Show(ReferalPanel, true);
        SetHelp(GetHelpText());
    }

    std::string StartMenuController::GetHelpText() const
    {
        // Without a profile the code is empty and the text ends after the colon.
        const auto code = PlayerModel::IsPlayer ? PlayerModel::I->Player->Account.ReferalCode : "";
        return TextResource::ПриглашайтеДрузейИПолучитеНаграды + "\n" + TextResource::ВашРеферальныйКод + ": " + code;
    }

    void StartMenuController::RefCodeHelpUpdate()
    {
        HelpText->Content = GetHelpText();
    }

    // The event brings a profile, so the tab needs no login test, only that it is not the one
    // already open.
    void StartMenuController::OnUpdateProfile()
    {
        ProgressButton->SetInteractable(IsAccaunt);
    }
}
