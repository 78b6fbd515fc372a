#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The chat beside the world and in the lobby.
    struct ChatController : Platform::Component
    {
        Event<> OnChatClose;

        FIELDS_AFTER(Component)

        void ShowChatForLobby();
        void ShowPublickChats();
        void ShowLogs();
        void ShowRatingFullScreen();
        void OnCloseButtonClick();
        bool ChatDOKill();
        void KillTweens();
    };
}
