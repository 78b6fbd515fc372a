#pragma once

#include <optional>
#include <string>

#include "base/Result.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/map/EBiom.h"

namespace Trelvane::Common
{
    struct SocialMapBuildingBiom;
    struct SocialMapInfo;
    struct SocialMapPlayer;
    struct SocialMapPlayers;
    struct SocialPerson;

    // What a player does on the social map answers why not; then nothing has changed.
    using Refusal = std::optional<Failure>;

    // A player who acts on the social map: his entry there, and what he owns.
    struct SocialActor
    {
        SocialMapInfo& Map;
        SocialMapPlayers& Group;
        SocialMapPlayer& Me;
        PlayerParams Owner;

        bool HasAction() const; // one of those that he has for some rounds
        void SpendAction();
        bool StandsIn(EBiom biom) const; // with one of his persons
        bool IsInside(const std::string& building) const;
        bool IsExplored(EBiom biom) const; // by his group

        // He pays with anything that he holds: money, collections, bonuses, allies.
        bool TryPay(const AnyItem& price);
        bool Holds(const AnyItem& price) const;
    };
}
