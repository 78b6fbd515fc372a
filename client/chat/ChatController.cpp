#include "client/chat/ChatController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ChatController)

    void ChatController::ShowChatForLobby()
    {
        NOT_BUILT;
    }

    void ChatController::ShowPublickChats()
    {
        NOT_BUILT;
    }

    void ChatController::ShowLogs()
    {
        NOT_BUILT;
    }

    void ChatController::ShowRatingFullScreen()
    {
        NOT_BUILT;
    }

    void ChatController::OnCloseButtonClick()
    {
        NOT_BUILT;
    }

    bool ChatController::ChatDOKill()
    {
        NOT_BUILT_VALUE;
    }

    void ChatController::KillTweens()
    {
        NOT_BUILT;
    }
}
