#pragma once

#include <string>

#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    struct ChengeReferalCodeRequest;
    struct ReferalCodeRequest;
}

namespace Trelvane::Client
{
    // The codes by which players invite each other: a field for the inviter's, and one to change the player's own.
    // The server's answers appear in the fields.
    struct ReferallsLobbyController : Component
    {
        bool CodeRegistered = false; // somebody has invited this player
        Link<TextInput> _inputField, _inputFieldToChenge;
        Required<Text> SendRefCodeText; // over the first field, once it holds the inviter's code

        FIELDS_AFTER(Component, _inputField, _inputFieldToChenge, SendRefCodeText)

        // Each only when something is written.
        void SendReferalToServer();
        void ChengeReferalCode();
        bool IsWaiting() const { return awaited_ > 0; }

        void OnEnable() override;
        void OnDisable() override;

    private:
        void ChangeRefField();
        void OnReferalCode(const ReferalCodeRequest& answer);
        void OnChengeReferalCode(const ChengeReferalCodeRequest& answer);
        void Await();
        Routine Message(bool success, std::string message, std::string lastMessage, Link<TextInput> field);

        int awaited_ = 0; // answers
        RoutineLink patience_;
    };
}
