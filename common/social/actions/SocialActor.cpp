/*
 * Checks what a player may do on the social map and takes his payment for it. Me holds his actions
 * and persons, Group what is known of the biomes, and Owner the goods he pays with. HasAction and
 * SpendAction are separate steps: spending does not check, so the caller asks first.
 */
#include "common/social/actions/SocialActor.h"

#include <algorithm>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    bool SocialActor::HasAction() const
    {
        return Me.LimitOfAction > 0 || !MainConstants::IsLockEnabled;
    }

    void SocialActor::SpendAction()
    {
        // Stops at 0, because with the lock disabled a player can act with no actions left.
        Me.LimitOfAction = std::max(0, Me.LimitOfAction - 1);
    }

    bool SocialActor::StandsIn(EBiom biom) const
    {
        // PersonMoveBiom leaves Position alone, so a person who has just set out still counts
        // here.
        return std::ranges::any_of(Me.Persons, [&](const auto& person) { return person->Position == biom; });
    }

    bool SocialActor::IsInside(const std::string& building) const
    {
        // Persons outside buildings have an empty PositionInBiom, so an empty id must not reach
        // the search.
        return !building.empty() && Me.GetPersonByPositionInBiom(building);
    }

    bool SocialActor::IsExplored(EBiom biom) const
    {
        // A biome that the group lacks counts as unexplored; GetBiom would throw.
        const auto data = Group.FindBiom(biom);
        return data && data->Explored;
    }

    bool SocialActor::Holds(const AnyItem& price) const
    {
        switch (price.Type)
        {
        case EVictoryPrizeType::Currency:
        case EVictoryPrizeType::Collection:
        case EVictoryPrizeType::Bonus:
        // The count must be positive: TryPay negates it, and a negative price would add goods.
        case EVictoryPrizeType::Mob: return price.Count > 0 && Owner.GetCount(price) >= price.Count;
        default: return false;
        }
    }

    bool SocialActor::TryPay(const AnyItem& price)
    {
        // The collection and mob branches below deduct without a check of their own.
        if (!Holds(price))
            return false;
        auto& player = *Owner.Player;
        switch (price.Type)
        {
        case EVictoryPrizeType::Currency: return player.TryBuy(price.GetCurrency(), price.Count);
        case EVictoryPrizeType::Collection:
            player.Collections.AddCollection(price.GetCollection(), -price.Count, true);
            return true;
        case EVictoryPrizeType::Bonus: return player.Bonuses.TryBuyByBonus(price.GetBonus(), price.Count);
        // Only Mob gets here, since Holds refuses the other kinds. A kind newly accepted there
        // needs its own case.
        default: Owner.TerraPlayer->Allies.AddRemoveAlly(price.GetMob(), -price.Count); return true;
        }
    }
}
