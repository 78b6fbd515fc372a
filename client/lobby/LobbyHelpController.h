/*
 * A page of explanation with its text and closing button; Close is offered as an operation and
 * deactivates the page instead of destroying it.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An explanation over a page of the lobby.
    struct LobbyHelpController : Component
    {
        Link<Button> Closer;
        Link<Platform::Text> Text;

        FIELDS_AFTER(Component, Closer, Text)
        OPERATIONS(&LobbyHelpController::Close)

        void Close() { SetActive(false); }
    };
}
