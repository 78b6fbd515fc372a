#pragma once

#include <vector>

#include "base/Ref.h"
#include "client/toolkit/widgets/PooledListView.h"

namespace Trelvane::Common
{
    struct ChatMessage;
}

namespace Trelvane::Client
{
    // A message as an entry of a pooled list.
    struct ChatCellData : IListVievModelData
    {
        Ref<ChatMessage> chatMessage;

        static void MessagesToData(const std::vector<Ref<ChatMessage>>& chats,
                                   std::vector<Ref<IListVievModelData>>& target);
    };
}
