/*
 * Answers questions about one group of players: whether it takes another, who belongs to it, what
 * it knows of a biome and how many persons are in a building. The lookups scan the group's lists
 * from the start. GetId and CountDays also write to the group, the first to Brigada and the second
 * to Days, so DebugInfo shows the average that CountDays last stored.
 */
#include "common/social/SocialMapPlayers.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/Titan.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapPlayers)

    const std::string& SocialMapPlayers::GetId()
    {
        // Filled in on demand and then kept: once Brigada.Id is set, a later change of Id no
        // longer alters the result.
        if (Brigada.Id.empty())
            Brigada.Id = Id;
        return Brigada.Id;
    }

    // In force: only real players count.
    bool SocialMapPlayers::IsOpen(ELocation location, int limit) const
    {
        // A group without a location is open whatever its size. The cast keeps the comparison
        // signed, so a negative limit closes a bound group.
        return Location == ELocation::None || (Location == location && static_cast<int>(Players.size()) < limit);
    }

    int SocialMapPlayers::CountDays()
    {
        int sum = 0;
        for (const auto& player : Players)
            sum += player->Days;
        // Whole days, rounded down: 3, 4 and 4 give 11 / 3 = 3. An empty group gives 0 instead of
        // dividing by zero.
        Days = Players.empty() ? 0 : sum / static_cast<int>(Players.size());
        return Days;
    }

    Ref<SocialMapPlayer> SocialMapPlayers::GetSocmapPlayer(const Player& player) const
    {
        return CollectionsExtensions::Find(Players, [&](const auto& member) { return member->Id == player._id; });
    }

    Ref<SocialMapBiomData> SocialMapPlayers::FindBiom(EBiom idBiom) const
    {
        return CollectionsExtensions::Find(BiomsData, [&](const auto& biom) { return biom->Id == idBiom; });
    }

    SocialMapBiomData& SocialMapPlayers::GetBiom(EBiom idBiom) const
    {
        if (const auto biom = FindBiom(idBiom))
            return *biom;
        throw std::out_of_range("the group has no biome " + NameOf(idBiom));
    }

    int SocialMapPlayers::CountInside(const std::string& building) const
    {
        // Persons in the building's queue do not count, as joining it clears PositionInBiom.
        int count = 0;
        for (const auto& player : Players)
            count += static_cast<int>(std::ranges::count_if(player->Persons, [&](const auto& person)
                                                            { return person->PositionInBiom == building; }));
        return count;
    }

    bool SocialMapPlayers::IsPlayersCountLimit() const
    {
        return Players.size() >= PlayersLimit;
    }

    std::string SocialMapPlayers::DebugInfo() const
    {
        return fmt::format("SubLocation {0} {1}d {2}p", NameOf(Location), Days, Players.size());
    }
}
