/*
 * Declares the panel's views, its linked interface parts and the calls that move it from one view
 * to another. Buttons and the start menu enter through the public methods, while the private ones
 * mostly answer server events or redraw parts of the panel. They share State and three flags, so a
 * new path should go through SwichView and SetWaiting rather than set these by hand.
 */
#pragma once

#include <string>

#include "client/lobby/PlayButtonController.h"
#include "client/services/ReferallsLobbyController.h"
#include "platform/drawing/Sprite.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    // Declared with their underlying types, which lets the methods below take them by value
    // without the full definitions. The types must match those definitions.
    enum class EErrorCode : int16_t;
    enum class EServerHosts : int;

    struct SocialAuth;
}

namespace Trelvane::Client
{
    // The account panel of the lobby: from a new device to a player who is logged in. The start button beside it does
    // what the panel's view asks for.
    struct RegistrationController : Component
    {
        // Login, Register and ChangeLogin share the two input fields and differ in their hints,
        // checks and start button stage. Play, Referral and Account hide the fields.
        enum class EView
        {
            Play,
            Login,
            Register,
            ChangeLogin,
            Referral,
            Account
        };

        // Set in OnWake, so it is empty until the panel has woken.
        static inline Link<RegistrationController> I;

        // Change it through SwichView: a plain assignment would leave the windows and the start
        // button at the old view.
        EView State = EView::Play;
        Required<Object> LoginWindow; // the two fields
        Required<Object> RealmButton, RealmWindow;
        std::vector<Link<Object>> DeveloperRealms; // of its list
        Required<Object> SignInUpWindow;
        Required<Text> Greeting, GreetingNote; // on it
        Required<Object> BackButton;           // to it
        Required<PlayButtonController> PlayButton;
        Required<TextInput> Login, Password;
        Required<Button> PasswordLock; // shows what is written
        Required<Button> LoginButton, ChangeLoginButton, CharacterGeneratorButton;
        Required<Text> CharacterGeneratorButtonText;
        // ChengeOrCreate is shown by Login, hidden by Play and Referral, and toggled by
        // OnClickAccount; Register and ChangeLogin leave it as they find it.
        Required<Object> ChengeOrCreate, AccountNote;
        Required<Text> CurrentRealm;
        Link<Image> RealmIcon;
        Ref<Sprite> RealmNetwork, RealmLocal;
        Required<Object> WaitLabel;
        Required<ReferallsLobbyController> _referallHalper;

        FIELDS_AFTER(Component, LoginWindow, RealmWindow, DeveloperRealms, SignInUpWindow, Greeting, GreetingNote,
                     BackButton, RealmButton, PlayButton, Login, Password, PasswordLock, LoginButton, ChangeLoginButton,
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
        // Has a name of its own because DoLogIn is overloaded, and its plain address in OPERATIONS
        // would be ambiguous.
        void PressLogIn() { DoLogIn(true); }
        void DoRegistation();
        void ChangeLogin();
        void SendReferralData();
        void EnterToLobby(); // to the heroes

        void OpenRealmWindow();
        // The number is cast as it stands, so it must be the value of an existing host.
        void ChooseRealm(int number) { ChangeRealm(static_cast<EServerHosts>(number)); }
        void ChangeRealm(EServerHosts realm);

        void OnClickAccount();
        // Keeps the present profile, unlike ShowRegWindow, which logs out before it opens the same
        // view.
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
        void OnAuthSucces(const SocialAuth& user);
        void OnLoggedSuccess();
        void OnLoginFailed(EErrorCode code);
        void OnRegSuccess();
        void OnRegFailed(EErrorCode code);
        void OnDisconnect();
        void OnChangeLogin(const std::string& login, const std::string& password);
        // The default argument lets the same method serve the fields' change events and direct
        // calls.
        void OnLoginChanged(const std::string& = {});
        void SwitchPasswordLock();
        void LogOut();
        void Retell();
        void Greet();
        void ShowRealm();
        void ShowStage();
        void ShowFields(const std::string& login, const std::string& password);
        void ShowLogin(const std::string& login, const std::string& password);
        void SetWaiting(bool isWaiting);
        Routine Register(std::string login, std::string password);

        RoutineLink registering_;
        bool isLogged_ = false; // the game was opened to go on where it was left
        // While set, DoLogIn, DoRegistation and ChangeLogin return at once.
        bool isWaiting_ = false;
        // Set by EnterToLobby and cleared by FadeShow, so the panel is left once for each time it
        // is shown.
        bool isEntering_ = false; // the hero screen is on its way
    };
}
