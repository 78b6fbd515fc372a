/*
 * Adds a position, two pictures and rating stars to the common user row.
 */
#pragma once

#include <vector>

#include "client/chat/people/UserItemController.h"

namespace Trelvane::Client
{
    // A neighbour in the rating of neighbours.
    struct SocialRatingUserItemController : UserItemController
    {
        Required<Text> Position;
        Required<Image> Zvanie, Reward;
        // The number of images decides how the rating is spread; an empty list draws nothing.
        std::vector<Link<Image>> Stars;

        FIELDS_AFTER(UserItemController, Position, Zvanie, Reward, Stars)

        void Show(const Ref<ChatUserResult>& user, int pos);
    };
}
