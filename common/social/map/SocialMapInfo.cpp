/*
 * Answers questions about a whole social map: who is on it, which building, mine, lair or monster
 * has a given id, and which buildings a player's group holds. The lookups go through the map's own
 * lists. GetSocialMapBiomOpen narrows the result of GetSocialMapBiom by what the group has
 * explored, and CountDays stores the average that DebugInfo later prints.
 */
#include "common/social/map/SocialMapInfo.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/player/Player.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapInfo)

    namespace
    {
        template <class Entity>
        Ref<Entity> FindById(const std::vector<Ref<Entity>>& list, const std::string& id)
        {
            return CollectionsExtensions::Find(list, [&](const auto& entity) { return entity->_id == id; });
        }
    }

    std::vector<Ref<SocialMapPlayer>> SocialMapInfo::GetAllPlayers() const
    {
        // Built anew at each call, so adding to or erasing from the result leaves the groups' own
        // lists alone.
        std::vector<Ref<SocialMapPlayer>> all;
        for (const auto& group : Players)
            all.insert(all.end(), group->Players.begin(), group->Players.end());
        return all;
    }

    Ref<SocialMapPlayers> SocialMapInfo::GetSocPlayers(const Player& player) const
    {
        return CollectionsExtensions::Find(Players, [&](const auto& group)
                                           { return group->GetSocmapPlayer(player) != nullptr; });
    }

    Ref<SocialMapPlayer> SocialMapInfo::GetSocmapPlayer(const std::string& playerId) const
    {
        return CollectionsExtensions::Find(GetAllPlayers(), [&](const auto& player) { return player->Id == playerId; });
    }

    Ref<SocialMapBuildingBiom> SocialMapInfo::GetBuilding(const std::string& id) const
    {
        // An entry may have no building, as a default SocialMapBuildingBiom leaves the Ref empty,
        // so that is tested before the id.
        return CollectionsExtensions::Find(BuildingBiomsData, [&](const auto& biom)
                                           { return biom->building && biom->building->_id == id; });
    }

    Ref<SocialMapBuildingBiom> SocialMapInfo::GetBuilding(EBiom biom) const
    {
        auto found = CollectionsExtensions::Find(BuildingBiomsData, [&](const auto& entry)
                                                 { return entry->building && entry->building->IdBiom == biom; });
        // The other lookups leave an empty result to the caller; this one throws, so its callers
        // need not test what they get.
        if (!found)
            throw std::out_of_range("the map has no building in biome " + NameOf(biom));
        return found;
    }

    Ref<SocialMapBuilding> SocialMapInfo::GetMineOrLair(const std::string& id) const
    {
        return FindById(MineOrLair, id);
    }

    Ref<SocialMapBuilding> SocialMapInfo::GetMonster(const std::string& id) const
    {
        return FindById(Monsters, id);
    }

    int SocialMapInfo::CountInside(const std::string& building) const
    {
        int count = 0;
        for (const auto& group : Players)
            count += group->CountInside(building);
        return count;
    }

    std::vector<Ref<SocialMapBuildingBiom>> SocialMapInfo::GetSocialMapBiom(const Player& player, bool our) const
    {
        std::vector<Ref<SocialMapBuildingBiom>> held;
        const auto group = GetSocPlayers(player);
        if (!group)
            return held;
        const auto isHeld = [&](const SocialMapBuilding& building)
        {
            // A spaceport goes by the PositionPlayer of the group's first player; who is inside
            // and the value of our play no part.
            if (building.TypeBuilding == ESocMapBuilding::Spaceport)
                return building.IdBiom == group->Players.front()->PositionPlayer;
            if (!IsTower(building.TypeBuilding))
                return false;
            const int all = CountInside(building._id);
            // A tower is held only while everybody inside is from the group: 3 of 3 counts, 3 of 4
            // does not. An empty one is listed only when our is false.
            return all == 0 ? !our : group->CountInside(building._id) == all;
        };
        std::ranges::copy_if(BuildingBiomsData, std::back_inserter(held),
                             [&](const auto& biom) { return biom->building && isHeld(*biom->building); });
        return held;
    }

    std::vector<Ref<SocialMapBuildingBiom>> SocialMapInfo::GetSocialMapBiomOpen(const Player& player, bool our) const
    {
        auto open = GetSocialMapBiom(player, our);
        const auto group = GetSocPlayers(player);
        // Without a group the list above is empty, so the null group is never touched.
        std::erase_if(open, [&](const auto& biom) { return !group->GetBiom(biom->building->IdBiom).Explored; });
        return open;
    }

    int SocialMapInfo::CountDays()
    {
        double sum = 0;
        for (const auto& group : Players)
            sum += group->CountDays();
        // Groups at 3 and 4 days give 3.5, cut to 3. A map without groups gives 0 instead of
        // dividing by zero.
        Days = Players.empty() ? 0 : ToIntTruncated(sum / static_cast<double>(Players.size()));
        return Days;
    }

    std::string SocialMapInfo::DebugInfo() const
    {
        std::string groups;
        for (const auto& group : Players)
            groups += "\n" + group->DebugInfo();
        // Days is the value stored by the last CountDays, which is not called here.
        return fmt::format("Location {0} {1}d {2}p:", NameOf(Location), Days, GetAllPlayers().size()) +
               (groups.empty() ? "\n" : groups);
    }
}
