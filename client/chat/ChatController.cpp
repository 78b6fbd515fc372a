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
}
