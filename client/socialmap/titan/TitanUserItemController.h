/*
 * Adds a part's resource, cost and join button to a user row, whose other widgets come from the
 * base.
 */
#pragma once

#include "client/chat/people/UserItemController.h"

namespace Trelvane::Common
{
    struct TitanPart;
}

namespace Trelvane::Client
{
    // Who builds a part, or a free place to join.
    struct TitanUserItemController : UserItemController
    {
        Required<Image> Resource, Add;
        Required<Button> SelectButton;
        Required<Text> CostText;

        FIELDS_AFTER(UserItemController, Resource, Add, SelectButton, CostText)

        void Show(const Ref<ChatUserResult>& user, const Ref<TitanPart>& part, int index);

    private:
        // Stopped at each Show, as a row can be shown anew.
        Tween pulse_;
    };
}
