/*
 * Asks ChatPageController for the user list anew on each click of an order button and each edit of
 * the search text, sending both the order and the text.
 */
#include "client/chat/pages/ChatSortController.h"

#include "base/Records.h"
#include "client/chat/pages/ChatPageController.h"
#include "client/core/Statics.h"

namespace Trelvane::Client
{
    RECORDS(ChatSortController)
    RESETS(Run, ChatSortController::CurrentSortOrder)

    void ChatSortController::Init(ChatPageController& pc)
    {
        CurrentSortOrder = ERatingOrder::CP;
        const auto sortBy = [this, &pc](const Link<Button>& button, ERatingOrder order)
        {
            button->OnClick.Add(&pc,
                                [this, &pc, order]
                                {
                                    CurrentSortOrder = order;
                                    pc.GetUserList(order, InputField->Content(), true);
                                });
        };
        sortBy(Cp, ERatingOrder::CP);
        sortBy(Days, ERatingOrder::Day);
        sortBy(Zwaniya, ERatingOrder::Zvanie);
        sortBy(Social, ERatingOrder::Social);
        // The order is read when the text changes, not here: after a click on Days, typing a name
        // searches in Day order.
        InputField->OnChange.Add(&pc, [&pc](const std::string& v) { pc.GetUserList(CurrentSortOrder, v, true); });
    }
}
