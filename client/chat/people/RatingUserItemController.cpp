/*
 * Fills a row of a rating: Show writes the player and clears the old rewards, so ShowReward has to
 * come after it, once for each icon.
 */
#include "client/chat/people/RatingUserItemController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(RatingUserItemController)

    void RatingUserItemController::Show(const Ref<ChatUserResult>& user, int pos)
    {
        ShowUser(user);
        RewardsRoot->DestroyChildren();
        Position->Content = std::to_string(pos);
        Zvanie->Sprite = ImageExt::GetSprite(user->Zvanie);
    }

    void RatingUserItemController::ShowReward(const Ref<Sprite>& img)
    {
        auto& icon = *Clone(RewardPrefab, {.Parent = RewardsRoot});
        icon.Sprite = img;
        // The size comes from the sprite, so that is set first.
        icon.SetNativeSize();
        icon.SetActive(true);
    }
}
