#include "client/chat/UnreadTotal.h"

#include "base/Records.h"
#include "client/chat/EventInformerController.h"
#include "client/core/player/ChatSaver.h"
#include "client/toolkit/GameEvents.h"

namespace Trelvane::Client
{
    RECORDS(UnreadTotal)

    void UnreadTotal::OnEnable()
    {
        Listen(GameEvents::OnUnreadMessages, &UnreadTotal::Show);
        Show();
    }

    void UnreadTotal::Show()
    {
        int sum = 0;
        for (const auto& [chat, count] : ChatSaver::I().Unread())
            sum += count;
        GetComponent<EventInformerController>()->Show(sum);
    }
}
