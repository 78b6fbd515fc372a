#pragma once

#include "client/chat/people/UserItemController.h"

namespace Trelvane::Client
{
    // A player in a rating, with his place and what it earns him.
    struct RatingUserItemController : UserItemController
    {
        Required<Text> Position;
        Required<Image> RewardPrefab;
        Required<Image> Zvanie; // the medal of his rank
        Required<Object> RewardsRoot;

        FIELDS_AFTER(UserItemController, Position, RewardPrefab, Zvanie, RewardsRoot)

        void Show(const Ref<ChatUserResult>& user, int pos);
        void ShowReward(const Ref<Sprite>& img);
    };
}
