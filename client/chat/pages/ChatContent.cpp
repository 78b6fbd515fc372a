/*
 * Builds the pages of a section from its two lists and brings up the default page whenever the
 * section is enabled. Create has to run before ShowDefaultState, which looks for that page among
 * the rows of the pools.
 */
#include "client/chat/pages/ChatContent.h"

#include "base/Records.h"
#include "client/chat/pages/ChatPageController.h"
#include "client/chat/pages/Page.h"
#include "client/chat/people/ChatUserItemController.h"

namespace Trelvane::Client
{
    RECORDS(ChatContent)

    void ChatContent::Create()
    {
        // The flag is set before anything is built, so a later call, from OnEnable or elsewhere,
        // leaves the pages as they are.
        if (std::exchange(isCreated_, true))
            return;
        if (!_contents.empty())
            ChatsOrObjects.ShowAll(_contents, *ItemPrefab, *Content,
                                   [](const EChatContent& content, Page& page) { page.Show(content); });
        if (!_orders.empty())
            ChatPages.ShowAll(_orders, *_page, *Content, [this](const ERatingOrder& order, ChatPageController& page)
                              { page.Show(order, *Content, _chatUset); });
    }

    void ChatContent::OnEnable()
    {
        Create();
        ShowDefaultState();
    }

    void ChatContent::ShowDefaultState()
    {
        if (_sections == EChatSections::Communication)
            for (const auto& page : ChatsOrObjects.Instances)
                if (page->Type == EChatContent::Publicks && !page->IsOpen())
                    page->ForceOpen();
        // OpenClose(true) runs on an open page too, so the rating is requested again at each
        // showing.
        if (_sections == EChatSections::Personages)
            for (const auto& page : ChatPages.Instances)
                if (page->Group == ERatingOrder::Rating)
                    page->OpenClose(true);
    }
}
