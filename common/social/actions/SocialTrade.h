#pragma once

#include <functional>
#include <vector>

#include "common/social/actions/SocialActor.h"

namespace Trelvane::Common
{
    struct ResourceExchangeCommand;
    struct RewardCommand;
    struct SocialExchange;
}

// Offers: of players to their neighbours, of spaceports and of towers. What a player offers is held back until somebody
// takes it or he withdraws it.
namespace Trelvane::Common::SocialTrade
{
    constexpr size_t OffersOfPlayer = 3;

    Refusal Offer(SocialActor& who, const SocialExchange& wanted);
    Refusal Withdraw(SocialActor& who, const SocialExchange& wanted);

    // Another player's. With `gold` the taker pays money in place of the goods; for that he needs a person in a
    // building.
    Refusal Take(SocialActor& who, SocialActor& owner, const SocialExchange& wanted, bool gold);
    bool HasPersonInBuilding(const SocialMapPlayer& player);

    // A building's.
    Refusal TakeOfSpaceport(SocialActor& who, EBiom biom, const SocialExchange& wanted);
    Refusal TakeOfTower(SocialActor& who, EBiom biom, const SocialExchange& wanted);

    // What a neighbour asks for goods of a collection when he is to take gold; 0: he takes none.
    int GoldPrice(const AnyItem& goods);

    // Bonuses for whoever clears a mine or lair, or leaves it alone.
    Refusal AddReward(SocialActor& who, const RewardCommand& command);
}
