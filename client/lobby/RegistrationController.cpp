/*
 * Runs the account panel as a state machine: SwichView stores the view, ends any waiting and sets
 * windows and buttons, then ShowStage gives the start button its matching action. Login,
 * registration and login change read the two input fields, send through ServerController or its
 * Game client, and set isWaiting_, which holds back a second request. Answers arrive as events
 * joined in OnEnable, and their handlers switch the view or end the waiting. EnterToLobby is the
 * way out, to the last screen or to the lobby.
 */
#include "client/lobby/RegistrationController.h"

#include "base/Records.h"
#include "base/Trimmed.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/FirstAccount.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/dev/DeveloperToggle.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyController.h"
#include "client/lobby/StartMenuController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"
#include "platform/files/Preferences.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(RegistrationController)

    using Network::EClientState;

    namespace
    {
        // JoinedLobby is the one state that counts, and a missing ServerController gives false.
        // SwichView asks this for the hero buttons, and Register polls it before sending.
        bool IsConnected()
        {
            return ServerController::I && ServerController::I->CurrentState == EClientState::JoinedLobby;
        }

        void ShowHelp(const std::string& text)
        {
            if (StartMenuController::I)
                StartMenuController::I->ShowHelp(text);
        }

        void SetHelp(const std::string& text)
        {
            if (StartMenuController::I)
                StartMenuController::I->SetHelp(text);
        }
    }

    void RegistrationController::OnWake()
    {
        I = this;
    }

    void RegistrationController::OnEnable()
    {
        Listen(GameEvents::OnSocialAuth, &RegistrationController::OnAuthSucces);
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &RegistrationController::OnLoggedSuccess);
        Listen(PlayerModel::I->OnRegistretedSuccess, &RegistrationController::OnRegSuccess);
        Listen(ServerController::Game->OnRegistretedFailed, &RegistrationController::OnRegFailed);
        Listen(ServerController::Game->OnLoggedFailed, &RegistrationController::OnLoginFailed);
        Listen(ServerController::Game->OnChangeLogin, &RegistrationController::OnChangeLogin);
        Listen(ServerController::Game->OnDisconnect, &RegistrationController::OnDisconnect);
        Listen(PlayerOptionsExt::OnLanguage, &RegistrationController::Retell);
        if (LobbyController::I)
            Client::Show(LobbyController::I->ShowChatButton, true);
    }

    void RegistrationController::OnDisable()
    {
        if (LobbyController::I)
            Client::Show(LobbyController::I->ShowChatButton, false);
    }

    // The fields are filled before OnChange is joined, so this filling does not reach
    // OnLoginChanged, and before the switch below, because DoLogIn reads the login from them.
    void RegistrationController::OnStart()
    {
        Login->SetContent(ServerController::GetLogin());
        Password->SetContent(ServerController::GetPassword());
        Login->OnChange.Add(this, &RegistrationController::OnLoginChanged);
        Password->OnChange.Add(this, &RegistrationController::OnLoginChanged);
        PasswordLock->OnClick.Add(this, &RegistrationController::SwitchPasswordLock);
        ShowRealm();

        switch (PlayerOptions::I().AutoLogin)
        {
        // Sends the stored login at once, with no SwichView, so State keeps its default Play.
        // isLogged_ later lets EnterToLobby go straight to the last screen.
        case EAutoLogin::OpenLobby:
            isLogged_ = true;
            DoLogIn(false);
            break;
        case EAutoLogin::Login:
            // The play view comes first and the login follows after a delay. By then another view
            // may be open or a profile may have come, so both are tested again.
            SwichView(EView::Play);
            Delay(1,
                  [this]
                  {
                      if (State == EView::Play && !PlayerModel::IsPlayer)
                          DoLogIn(false);
                  });
            break;
        default: SwichView(PlayerModel::IsPlayer ? EView::Play : EView::Login);
        }
        // When the OpenLobby case has sent its login, isWaiting_ is set and no message is due yet.
        // An empty password field gets its own text, apart from a refused one.
        if (!PlayerModel::IsPlayer && !isWaiting_) // the lobby opens without a profile only after a refusal
            ShowHelp(Password->Content().empty() ? LocalText::Get("KeyringClosed")
                                                 : TextResource::InvalidUserNameOrPassword);
    }

    void RegistrationController::SwitchPasswordLock()
    {
        Password->IsMasked = !Password->IsMasked;
        PasswordLock->SetSelected(!Password->IsMasked);
        const auto text = Password->Content(); // written anew, the field shows it the other way
        Password->SetContent("");
        Password->SetContent(text);
    }

    // ---- the views ----

    void RegistrationController::Show()
    {
        SetActive(true);
        SwichView(EView::Play);
        // During a login the typed password must stay in its field until the answer has come, so
        // the stored data is not written over it.
        if (PlayerModel::IsPlayer || ServerController::I->IsTryingLogin())
            return;
        Login->SetContent(ServerController::GetLogin()); // he may have typed another's
        Password->SetContent(ServerController::GetPassword());
    }

    void RegistrationController::FadeShow()
    {
        // Lets EnterToLobby work again after an earlier pass through it has hidden the panel.
        isEntering_ = false;
        SetActive(true);
        Tweens::FadeAll(GetObject(), 1, 1, 0);
    }

    void RegistrationController::FadeHide()
    {
        if (IsActive())
            Tweens::FadeAll(GetObject(), 0, 1, 1).OnDone([this] { SetActive(false); });
    }

    // State changes here and nowhere else in this class. Retell and ChangeRealm pass the current
    // State to have everything worked out anew. Because the waiting ends here, a method that wants
    // a new view and a wait must switch first and call SetWaiting(true) afterwards.
    void RegistrationController::SwichView(EView view)
    {
        State = view;
        SetWaiting(false);
        // Choosing a hero needs a joined lobby, a profile and a story that does not lock the
        // lobby. With a profile but no connection yet this is false, until a later SwichView finds
        // all three.
        const bool canChoose = IsConnected() && PlayerModel::IsPlayer && !StoryRules::LocksLobby();
        CharacterGeneratorButton->SetInteractable(canChoose);
        PlayButton->SetLockers(canChoose, canChoose);

        const bool hasFields = view == EView::Login || view == EView::Register || view == EView::ChangeLogin;
        Client::Show(SignInUpWindow, view == EView::Play);
        Client::Show(LoginWindow, hasFields);
        Client::Show(BackButton, view != EView::Play && view != EView::Referral);
        Client::Show(AccountNote, view == EView::Account);
        Client::Show(RealmButton, view != EView::Referral);
        if (StartMenuController::I && hasFields && PlayerModel::IsPlayer)
            StartMenuController::I->AccauntButton->SetInteractable(true);
        LoginButton->SetInteractable(true);
        ChangeLoginButton->SetInteractable(PlayerModel::IsPlayer);
        CharacterGeneratorButtonText->Content = TextResource::Герои;
        ShowStage();
    }

    // In another language.
    void RegistrationController::Retell()
    {
        ShowRealm();
        // Switching during a request would clear isWaiting_ and let a second request out before
        // the first is answered.
        if (!isWaiting_) // else the answer brings the next view
            SwichView(State);
    }

    void RegistrationController::ShowStage()
    {
        using EStage = CreateHeroStageE;
        switch (State)
        {
        case EView::Play:
            // The order of the tests matters: Characters is read only behind the profile test, and
            // a player with a hero gets Play even while the story locks the lobby. Without a hero
            // that lock gives Tutorial, and no lock gives GotoHeroGenerator.
            PlayButton->SetState(!PlayerModel::IsPlayer                        ? EStage::GotoLogin
                                 : !PlayerModel::I->Player->Characters.empty() ? EStage::Play
                                 : StoryRules::LocksLobby()                    ? EStage::Tutorial
                                                                               : EStage::GotoHeroGenerator);
            Client::Show(ChengeOrCreate, false);
            Greet();
            break;
        case EView::Login:
            ShowFields(TextResource::Логин, TextResource::Пароль);
            Client::Show(ChengeOrCreate, true); // who cannot log in may want a new account
            PlayButton->SetState(EStage::Login);
            break;
        case EView::Register:
            ShowFields(TextResource::Логин, TextResource::Пароль);
            PlayButton->SetState(EStage::Register);
            // Follows SetState, so the start button ends up on or off by what the fields hold,
            // whatever the stage did to it. State is already set, or the check would return at
            // once.
            OnLoginChanged();
            break;
        case EView::ChangeLogin:
            ShowFields(TextResource::Новыйлогин, TextResource::Новыйпароль);
            PlayButton->SetState(EStage::ChangeLogin);
            OnLoginChanged();
            break;
        case EView::Referral:
            Client::Show(ChengeOrCreate, false);
            PlayButton->SetState(EStage::ReferalCode);
            break;
        case EView::Account: break;
        }
    }

    // A selected hero gives his name and the login; a profile without one gives the plain welcome
    // and NoHeroYet; no profile gives the plain welcome and NotLoggedIn.
    void RegistrationController::Greet()
    {
        const auto hero = PlayerModel::IsPlayer ? CharacterCreationController::SelectedHero() : nullptr;
        Greeting->Content = hero ? LocalText::Get("WelcomeBack", hero->Name) : LocalText::Get("Welcome");
        GreetingNote->Content = PlayerModel::IsPlayer ? LocalText::Get(hero ? "LoggedInAs" : "NoHeroYet",
                                                                       PlayerModel::I->Player->Account.Login)
                                                      : LocalText::Get("NotLoggedIn");
    }

    void RegistrationController::ShowFields(const std::string& login, const std::string& password)
    {
        if (Login->Placeholder)
            Login->Placeholder->Content = login;
        if (Password->Placeholder)
            Password->Placeholder->Content = password;
    }

    // Runs for a change in either field and directly from ShowStage, so the argument is ignored
    // and both fields are read.
    void RegistrationController::OnLoginChanged(const std::string&)
    {
        if (State != EView::Register && State != EView::ChangeLogin)
            return;
        // Spaces around the login are ignored in this check, while the password is judged as
        // typed. One hint shows at a time: if both are wrong, the password's appears once the mail
        // is right.
        const bool isMail = StringExtensions::IsValidEmail(Trimmed(Login->Content()));
        const bool isPassword = StringExtensions::IsValidPassword(Password->Content());
        if (!isMail)
            ShowHelp(TextResource::УкажитеДействительныйEMail);
        else if (!isPassword)
            ShowHelp(TextResource::УкажитеПарольДлинойНеМенее5Символов);
        else if (StartMenuController::I)
            Client::Show(StartMenuController::I->HelpButton, false);
        PlayButton->StartButton->SetInteractable(isMail && isPassword);
    }

    void RegistrationController::OnClickAccount()
    {
        // ShowStage leaves ChengeOrCreate alone in the Account view, so the toggle stands and a
        // second click turns it back.
        ChengeOrCreate->SetActive(!ChengeOrCreate->IsActiveSelf());
        SwichView(EView::Account);
    }

    void RegistrationController::OnClickLogin()
    {
        SwichView(EView::Login);
        SetHelp(TextResource::ВойдитеПодУказаннымЛогином);
    }

    void RegistrationController::OnClickChangeLogin()
    {
        SwichView(EView::ChangeLogin);
        SetHelp(TextResource::СменитеЛогин);
    }

    void RegistrationController::ShowRegWindow()
    {
        // Comes first, so that SwichView already finds no profile and turns ChangeLoginButton off.
        LogOut();
        SwichView(EView::Register);
    }

    // Until the next profile nothing may be offered that needs a login.
    void RegistrationController::LogOut()
    {
        // exchange clears the flag and returns its old value, so a repeated call sends no second
        // logout.
        if (std::exchange(PlayerModel::IsPlayer, false))
            ServerController::Game->SendLogout();
        if (StartMenuController::I)
            StartMenuController::I->ProgressButton->SetInteractable(false);
    }

    void RegistrationController::SetWaiting(bool isWaiting)
    {
        // The flag is written here alone, so that it, the label and the start button's own sign
        // agree.
        isWaiting_ = isWaiting;
        Client::Show(WaitLabel, isWaiting);
        if (PlayButton->StartButton)
            PlayButton->StartButton->SetWaiting(isWaiting);
    }

    // ---- the login ----

    void RegistrationController::DoLogIn(bool byBtn)
    {
        if (isWaiting_ || ServerController::I->IsTryingLogin())
            return;
        ServerController::I->TryConnect();
        // In the play view a press asks for another account: the profile is dropped, the fields
        // open, and FirstAccount's data is filled in if there is any. Nothing is sent yet; a
        // second press finds State at Login and goes on to send. OnStart passes false, so its
        // login is sent from the play view as well.
        if (byBtn && State == EView::Play)
        {
            LogOut();
            SwichView(EView::Login);
            if (const auto first = FirstAccount::Get())
                ShowLogin(first->Login, first->Password);
            return;
        }
        LoginButton->SetInteractable(false);
        SetWaiting(true);
        if (StartMenuController::I) // what it says is about the last try
            StartMenuController::I->HideHelp();
        ServerController::I->DoLogIn(Login->Content(), Password->Content());
    }

    void RegistrationController::OnLoggedSuccess()
    {
        auto& options = PlayerOptions::I();
        if (options.AutoLogin == EAutoLogin::No)
        {
            options.AutoLogin = EAutoLogin::StartGame;
            options.Save();
        }
        // The profile has no password. A typed one is in its field, and is stored when the login's answer has come.
        if (!ServerController::I->IsTryingLogin())
        {
            const auto& login = PlayerModel::I->Player->Account.Login;
            ServerController::SaveLogin(login);
            ShowLogin(login, ServerController::GetPassword());
        }
        // The waiting is left alone here, because SendReferralData ends it by itself.
        if (State == EView::Referral) // an accepted code brings a profile too
            return;
        if (StartMenuController::I)
            StartMenuController::I->HideHelp();
        SwichView(EView::Play);
    }

    void RegistrationController::OnLoginFailed(EErrorCode code)
    {
        // isWaiting_ stays set, so the player cannot start a second login meanwhile.
        if (code == EErrorCode::ServerFull)
            return; // it is tried again
        // With isLogged_ cleared, EnterToLobby goes through the lobby instead of jumping to the
        // last screen. The next successful login turns No into StartGame.
        isLogged_ = false;
        PlayerOptions::I().AutoLogin = EAutoLogin::No;
        SwichView(EView::Login);
        ShowHelp(TextResource::InvalidUserNameOrPassword);
    }

    void RegistrationController::ShowLogin(const std::string& login, const std::string& password)
    {
        Login->SetContent(login);
        Password->SetContent(password);
    }

    // ---- a new account, another login ----

    void RegistrationController::DoRegistation()
    {
        if (isWaiting_)
            return;
        ServerController::I->TryConnect();
        SetWaiting(true);
        // Kept in registering_ so that OnDisconnect can stop it while it still waits for the
        // connection.
        registering_ = Run(Register(Login->Content(), Password->Content()));
        GameEvents::OnAccountCreate();
    }

    // The strings are taken by value because the coroutine runs on after its caller has returned,
    // when references might name nothing. It looks once a frame until the lobby is joined, then
    // sends once.
    Routine RegistrationController::Register(std::string login, std::string password)
    {
        while (!IsConnected())
            co_await EndOfFrame();
        ServerController::Game->SendRegistration("", "", login, password, "");
    }

    void RegistrationController::OnRegSuccess()
    {
        // The fields keep what was typed, so the next press logs in with the new account.
        SwichView(EView::Login);
        ShowHelp(LocalText::Get("AccountMade", TextResource::Войти));
        // The lambda tells whether it changed anything: FirstEnter at false becomes true and gives
        // true; already at true it stays and gives false.
        Base::EditConfig([](Config& config) { return !std::exchange(config.FirstEnter, true); });
    }

    void RegistrationController::OnRegFailed(EErrorCode code)
    {
        // View and typed text stay, so the player can alter them and send again. A code other than
        // OperationFailed is told as an account that exists already.
        SetWaiting(false);
        PlayButton->StartButton->SetInteractable(true);
        const bool hasAskedTooOften = code == EErrorCode::OperationFailed;
        ShowHelp(hasAskedTooOften ? LocalText::Get("LoginLater")
                                  : TextResource::AccountwithsameEmailNickNamealreadyexists);
    }

    // The answer is lost with the connection: he may ask again. A login is sent again by itself.
    void RegistrationController::OnDisconnect()
    {
        if (!isWaiting_ || (State != EView::Register && State != EView::ChangeLogin))
            return;
        // A routine still waiting for the connection would otherwise send the old data once the
        // lobby is joined again, although the player was told the wait is over.
        registering_.Stop();
        SetWaiting(false);
        OnLoginChanged();
    }

    void RegistrationController::ChangeLogin()
    {
        if (isWaiting_)
            return;
        SetWaiting(true);
        ServerController::I->DoChangeLogIn(Trimmed(Login->Content()), Password->Content());
    }

    void RegistrationController::OnChangeLogin(const std::string& login, const std::string& password)
    {
        // Must come before SaveLogin, which replaces the login that GetLogin returns.
        FirstAccount::Forget(ServerController::GetLogin()); // nobody can log in by the old one any more
        ServerController::SaveLogin(login, password);
        ShowLogin(login, password);
        PlayerModel::I->Player->Account.Login = login; // the greeting names it
        SwichView(EView::Play);
    }

    void RegistrationController::OnAuthSucces(const SocialAuth& user)
    {
        auto signedIn = user;
        signedIn.Type = PlayButton->CurStage; // the server learns where the player came from
        ServerController::Game->SendSocialAuth(signedIn);
        ReplyWait::Begin(*PlayButton->StartButton, OperationCode::SocialAuth);
    }

    void RegistrationController::SendReferralData()
    {
        if (!_referallHalper)
            return;
        // A registered code is not sent again, but ChengeReferalCode follows in both cases. No
        // event ends this wait: When watches the helper until it has stopped waiting.
        if (!_referallHalper->CodeRegistered)
            _referallHalper->SendReferalToServer();
        _referallHalper->ChengeReferalCode();
        SetWaiting(true);
        When([this] { return !_referallHalper->IsWaiting(); }, [this] { SetWaiting(false); });
    }

    // ---- the realm ----

    void RegistrationController::OpenRealmWindow()
    {
        for (const auto& realm : DeveloperRealms)
            realm->SetActive(DeveloperToggle::TestById() || DeveloperToggle::HasRights());
        Client::Show(RealmWindow, true);
    }

    // The next login connects to its host.
    void RegistrationController::ChangeRealm(EServerHosts realm)
    {
        if (realm != ServerController::I->ServerHost)
        {
            // Switching to the same view works out anew the buttons that depend on the connection.
            // Choosing the current realm skips this and just closes the window.
            ServerController::I->ChangeRealm(realm);
            SwichView(State);
        }
        ShowRealm();
        Client::Show(RealmWindow, false);
    }

    void RegistrationController::ShowRealm()
    {
        const auto realm = ServerController::I ? ServerController::I->ServerHost : EServerHosts{};
        CurrentRealm->Content = TextResource::CurrentRealmis + NameOf(realm);
        if (RealmIcon)
            RealmIcon->Sprite = realm == EServerHosts::Develop ? RealmNetwork : RealmLocal;
    }

    // ---- on into the game ----

    void RegistrationController::EnterToLobby()
    {
        const auto last = Preferences::GetText(PlayButtonController::LastScreen);
        // SelectLastCharacter stands last, so it is called only when there is a screen to go back
        // to.
        if (isLogged_ && !last.empty() && PlayerModel::I->SelectLastCharacter())
        {
            // "Game" opens OuterUI with no sub-screen, "Trade" opens InnerUI at the auction, and
            // another stored name opens InnerUI at the craft tasks.
            const auto page = last == "Game"    ? ESubScreen::None
                              : last == "Trade" ? ESubScreen::InnerAuction
                                                : ESubScreen::InnerCraftTasks;
            return UIController::I->SwitchScreen(last == "Game" ? EScreen::OuterUI : EScreen::InnerUI, true, page,
                                                 true);
        }
        // A second press during the delay or the fade finds true and leaves.
        if (std::exchange(isEntering_, true))
            return;
        SetWaiting(true);
        LobbyController::I->Delay(0.5f, // this panel may be hidden behind another tab
                                  [this]
                                  {
                                      LoginButton->SetInteractable(true);
                                      ChangeLoginButton->SetInteractable(true);
                                      Tweens::FadeAll(GetObject(), 0, 0.5f, 1)
                                          .OnDone(
                                              [this]
                                              {
                                                  SetActive(false);
                                                  if (LobbyController::I)
                                                      LobbyController::I->ShowLobby(3);
                                              });
                                  });
    }
}
