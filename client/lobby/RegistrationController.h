#pragma once

#include <string>

#include "client/lobby/PlayButtonController.h"
#include "client/services/ReferallsLobbyController.h"
#include "platform/drawing/Sprite.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    enum class EErrorCode : int16_t;
    enum class EServerHosts : int;

    struct SocialAuth;
}

namespace Trelvane::Client
{
    // The account panel of the lobby: from a new device to a player who is logged in. The start button beside it does
    // what the panel's view asks for.
    struct RegistrationController : Platform::Component
    {
        enum class EView
        {
            Play,
            Login,
            Register,
            ChangeLogin,
            Referral,
            Account
        };
        template <class T>
        using Link = Platform::Link<T>;
        using Button = Platform::Button;

        static inline Platform::Link<RegistrationController> I;

        EView State = EView::Play;
        Link<Platform::Object> LoginWindow; // the two fields
        Link<Platform::Object> RealmButton, RealmWindow;
        Link<Platform::Object> SignInUpWindow;
        Link<Platform::Text> Greeting, GreetingNote; // on it
        Link<Platform::Object> BackButton;           // to it
        Link<PlayButtonController> PlayButton;
        Link<Platform::TextInput> Login, Password;
        Link<Button> PasswordLock; // shows what is written
        Link<Button> LoginButton, ChangeLoginButton, CharacterGeneratorButton;
        Link<Platform::Text> CharacterGeneratorButtonText;
        Link<Platform::Object> ChengeOrCreate, AccountNote;
        Link<Platform::Text> CurrentRealm;
        Link<Platform::Image> RealmIcon;
        Ref<Platform::Sprite> RealmNetwork, RealmLocal;
        Link<Platform::Object> WaitLabel;
        Link<ReferallsLobbyController> _referallHalper;

        FIELDS_AFTER(Component, LoginWindow, RealmWindow, SignInUpWindow, Greeting, GreetingNote, BackButton,
                     RealmButton, PlayButton, Login, Password, PasswordLock, LoginButton, ChangeLoginButton,
                     CharacterGeneratorButton, CharacterGeneratorButtonText, ChengeOrCreate, AccountNote, CurrentRealm,
                     RealmIcon, RealmNetwork, RealmLocal, WaitLabel, _referallHalper)
        OPERATIONS(&RegistrationController::OpenRealmWindow, &RegistrationController::ChooseRealm,
                   &RegistrationController::OnClickAccount, &RegistrationController::OnClickRegistration,
                   &RegistrationController::OnClickChangeLogin, &RegistrationController::OnClickLogin,
                   &RegistrationController::ShowRegWindow, &RegistrationController::HideRegWindow,
                   &RegistrationController::PressLogIn, &RegistrationController::Show,
                   &RegistrationController::EnterToLobby)

        void Show();
        void FadeShow();
        void FadeHide();
        void SwichView(EView view);

        void DoLogIn() { DoLogIn(true); }
        void DoLogIn(bool byBtn); // by the player himself
        void PressLogIn() { DoLogIn(true); }
        void DoRegistation();
        void ChangeLogin();
        void SendReferralData();
        void EnterToLobby(); // to the heroes

        void OpenRealmWindow();
        void ChooseRealm(int number) { ChangeRealm(static_cast<Common::EServerHosts>(number)); }
        void ChangeRealm(Common::EServerHosts realm);

        void OnClickAccount();
        void OnClickRegistration() { SwichView(EView::Register); }
        void OnClickChangeLogin();
        void OnClickLogin();
        void ShowRegWindow();
        void HideRegWindow() { SwichView(EView::Login); }

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;
        void OnDisable() override;

    private:
        void OnAuthSucces(const Common::SocialAuth& user);
        void OnLoggedSuccess();
        void OnLoginFailed(Common::EErrorCode code);
        void OnRegSuccess();
        void OnRegFailed();
        void OnChangeLogin(const std::string& login, const std::string& password);
        void OnLoginChanged(const std::string& = {});
        void SwitchPasswordLock();
        void LogOut();
        void Greet();
        void ShowRealm();
        void ShowStage();
        void ShowFields(const std::string& login, const std::string& password);
        void SetLogin(const std::string& login, const std::string& password);
        void SetWaiting(bool isWaiting);
        Platform::Routine Register(std::string login, std::string password);

        bool isLogged_ = false; // the game was opened to go on where it was left
        bool isWaiting_ = false;
        bool isEntering_ = false; // the hero screen is on its way
    };
}
