/*
 * Fills a neighbour's row: the base class draws the user first, then this class puts names,
 * position, rank, reward and stars over it.
 */
#include "client/socialmap/brigade/SocialRatingUserItemController.h"

#include "base/Records.h"
#include "client/socialmap/GivenNames.h"
#include "client/socialmap/brigade/BrigadaIcoStarsController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/PlayerSocialism.h"

namespace Trelvane::Client
{
    RECORDS(SocialRatingUserItemController)

    void SocialRatingUserItemController::Show(const Ref<ChatUserResult>& user, int pos)
    {
        constexpr int lastSublider = 3;
        // Must come first, because the player's name is read back from the text that this call has
        // set.
        ShowUser(user);
        HeroName->Content = NameOfPlayer(user->Id, user->HeroName);
        PlayerName->Content = NameOfPlayer(user->Id, PlayerName->Content);
        Position->Content = std::to_string(pos);
        Zvanie->Sprite = ImageExt::GetSprite(user->Zvanie);
        // The role pictures serve as prizes by position here: 1 gets the leader's, 2 and 3 the
        // subleader's, 4 and below the member's.
        Reward->Sprite = ImageExt::GetSprite(pos < 2               ? EBrigadMember::Lider
                                             : pos <= lastSublider ? EBrigadMember::Sublider
                                                                   : EBrigadMember::Member);
        BrigadaIcoStarsController::ShowStars(Stars, user->Rating);
    }
}
