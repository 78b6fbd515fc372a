#pragma once

#include "base/Ref.h"
#include "client/chat/pages/Page.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/people/EMessageType.h"

namespace Trelvane::Common
{
    struct ChatMessage;
}

namespace Trelvane::Client
{
    struct ChatItem2;
    struct ChatSortController;
    struct ChatUserItemController;

    // A page of chats: the public ones, those about a kind of things, which the player looks for by name, or the
    // messages of strangers.
    struct ChatObjectsController : Page
    {
        enum class EContentType
        {
            AnyItem,
            EChat,
            ChatMessage,
            Reports
        };

        Required<ChatSortController> Sortir; // the template of the search field
        Required<ChatItem2> ItemPrefab;
        Required<ChatUserItemController> chatUser;

        FIELDS_AFTER(Page, Sortir, ItemPrefab, chatUser)

        EContentType eContentType = EContentType::AnyItem;

        void Show(EChatContent cc) override;
        void UpdateItems() override;
        void Click() override;
        void OnEnable() override;

    private:
        void Init();
        void ShowFound(const std::string& words);
        void ShowPublicChats();
        void UpdateMessages();
        void ShowMessages();
        static std::vector<AnyItem> Things(EChatContent kind);

        std::vector<AnyItem> anyItems_;
        std::vector<Ref<ChatMessage>> chatMessages_;
        PoolInstancer<AnyItem, ChatItem2> items_;
        PoolInstancer<EMessageType, ChatItem2> publicChatItems_;
        PoolInstancer<Ref<ChatMessage>, ChatUserItemController> noFreandsMessages_;
        Link<ChatSortController> search_;
        bool isInited_ = false;
    };
}
