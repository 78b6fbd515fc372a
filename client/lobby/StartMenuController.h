#pragma once

#include <functional>
#include <string>

#include "client/lobby/AccountProgressController.h"
#include "client/lobby/RegistrationController.h"
#include "client/ui/LogoButtonsController.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    struct InfoMessage;
}

namespace Trelvane::Client
{
    // The tabs of the registration page: account, progress and friends; and its help.
    struct StartMenuController : Component
    {
        static inline Link<StartMenuController> I;

        Link<Button> AccauntButton, ProgressButton, ReferallButton;
        Link<Object> HelpButton;     // the text over the page
        Link<Button> ShowHelpButton; // opens it
        Link<Text> HelpText;
        Link<AccountProgressController> Progress;
        Link<RegistrationController> Accaunt;
        Link<Object> ReferalPanel;
        Link<LogoButtonsController> _logoButtons;
        std::function<void()> InfoAction;
        bool IsAccaunt = true; // the account or the friends are open

        FIELDS_AFTER(Component, AccauntButton, ProgressButton, ReferallButton, HelpButton, ShowHelpButton, HelpText,
                     Progress, Accaunt, ReferalPanel, _logoButtons)
        OPERATIONS(&StartMenuController::HideHelp, &StartMenuController::ShowInfoClick,
                   &StartMenuController::ShowSettings)

        void ShowHelp(const std::string& help); // at once
        void SetHelp(const std::string& help);  // when the player asks for it
        void HideHelp();
        void ShowInfoClick();
        void ShowSettings();

        void ShowAccaunt();
        void ShowProgress();
        void ShowRef();
        void RefCodeHelpUpdate();
        std::string GetHelpText() const; // how to invite friends

        void OnUpdateProfile();
        void OnNotification(const InfoMessage& message);

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        void JoinTab(const Link<Button>& button, void (StartMenuController::*show)());
        void FadeInfo(float alpha);

        Tween btnTween_;
    };
}
