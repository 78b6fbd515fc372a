#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    enum class EErrorCode : int16_t;
}

namespace Trelvane::Client
{
    // Deletes the selected hero for a player who can write his password.
    struct HeroDeleteController : Component
    {
        Link<Button> HeroDeleteButton;
        Link<TextInput> HeroDeletePassword;
        Link<Text> WarningText, LimitText;
        Link<Object> WrongPassword;

        FIELDS_AFTER(Component, HeroDeleteButton, HeroDeletePassword, WarningText, LimitText, WrongPassword)
        OPERATIONS(&HeroDeleteController::Delete)

        void Show();
        void Delete();

        void OnWake() override;

    private:
        void OnFailed(EErrorCode code);
        void StopWaiting() { HeroDeleteButton->SetWaiting(false); }

        std::string hero_; // whom the warning names
    };
}
