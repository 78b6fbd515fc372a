#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct SettingsController;
    struct SocialButtonController;

    // How the player appears to others: his hero's message, his nickname, and whether it is shown.
    struct OptionsController : Component
    {
        Link<SettingsController> Settings;
        Link<TextInput> MessageInput; // a developer types the access code here
        Link<Button> SendMessageButton, SendNickButton;
        Link<Image> HeroImage;
        Link<Toggle> HideNameToggle;
        Link<TextInput> ChangeNickNameInputField;
        Link<Button> LockChangeNickName; // once the nickname was changed
        Link<Text> Holder;               // seen in the empty field of the nickname
        Link<SocialButtonController> SocialButton;
        Link<Toggle> SettingsToggle, AgreementToggle, SupportToggle, CommunityToggle;

        FIELDS_AFTER(Component, Settings, MessageInput, SendMessageButton, SendNickButton, HeroImage, HideNameToggle,
                     ChangeNickNameInputField, LockChangeNickName, SocialButton, SettingsToggle, AgreementToggle,
                     SupportToggle, CommunityToggle)

        void Show();
        void LockChangeNick(bool c);
        bool IsMessageChanged() const;

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;

    private:
        void ShowWords();
        void SendMessage();
        void AskForNick();
        void ChangeNick(const std::string& nick);

        bool hasNewNick_ = false; // which `Holder` shows
    };
}
