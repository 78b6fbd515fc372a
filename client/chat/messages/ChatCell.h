#pragma once

#include <functional>

#include "base/Ref.h"
#include "client/toolkit/widgets/PooledListView.h"
#include "common/protocol/people/EMessageType.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Common
{
    struct ChatMessage;
}

namespace Trelvane::Client
{
    struct ChatSendController;
    struct ResiverPrefabController;

    // One message of a chat: the player's own stand at the right, those of others at the left. A tap on somebody's
    // portrait opens the talk with him, and shows his hero.
    struct ChatCell : Component, IListViewItem
    {
        Required<ResiverPrefabController> ResiverPrefab, SenderPrefab; // the own bubble, and that of others
        Required<Platform::LayoutGroup> LayoutGroup;
        Link<Text> DebugText; // its number in the list, for developers

        FIELDS_AFTER(Component, ResiverPrefab, SenderPrefab, LayoutGroup, DebugText)

        Link<ChatSendController> ParentChat;
        Ref<ChatMessage> Message;
        EMessageType Type{};

        void Show(const Ref<ChatMessage>& message);

        int ItemHeight() const override;
        void SetItemHeight(int) override {}
        void Show(const IListVievModelData& data) override;

    private:
        void ClickToAvatar();
    };
}
