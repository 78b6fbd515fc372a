#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The codes by which players invite each other.
    struct ReferallsLobbyController : Platform::Component
    {
        bool CodeRegistered = false; // somebody has invited this player

        FIELDS_AFTER(Component, CodeRegistered)

        void SendReferalToServer();
        void ChengeReferalCode();
    };
}
