#pragma once

#include <vector>

#include "client/ui/PoolInstancer.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/util/EChatContent.h"

namespace Trelvane::Client
{
    struct ChatPageController;
    struct ChatUserItemController;
    struct Page;

    ENUM(EChatSections, int, Objects, Communication, People, Personages, Reports)

    // A section of the chat panel: its pages, one below the other. A section that the panel does not make does so
    // itself when it is first shown.
    struct ChatContent : Component
    {
        EChatSections _sections{};
        std::vector<EChatContent> _contents;
        std::vector<ERatingOrder> _orders; // lists of players
        Link<Page> ItemPrefab;
        Link<ChatPageController> _page;
        Link<ChatUserItemController> _chatUset;
        Required<Object> Content; // the pages' parent

        FIELDS_AFTER(Component, _sections, _contents, _orders, ItemPrefab, _page, _chatUset, Content)

        PoolInstancer<EChatContent, Page> ChatsOrObjects;
        PoolInstancer<ERatingOrder, ChatPageController> ChatPages;

        void Create(); // once
        void ShowDefaultState();

        void OnEnable() override;

    private:
        bool isCreated_ = false;
    };
}
