/*
 * Works out which modules a player's group can win on the social map and finds the biome behind a
 * given module. The search starts from the explored biomes that the group holds and spreads to
 * their linked neighbours; explored ones show what their mines and lairs hold, unexplored ones
 * only a promise from ModulesReward. The lookups by module id search the same two sources,
 * MineOrLair and ModulesReward, and change nothing in the map.
 */
#include <algorithm>

#include "common/equipment/modules/BaseModule.h"
#include "common/player/Player.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/CollectionsExtensions.h"

// Which modules a player can win on the social map, and where.
namespace Trelvane::Common
{
    namespace
    {
        constexpr size_t RewardsShown = 2; // of a biome that the group has not explored

        // The predicate keeps a reference to the id, so it must not outlive that string. A null
        // module matches nothing.
        auto IsModule(const std::string& id)
        {
            return [&id](const Ref<BaseModule>& module) { return module && module->_id == id; };
        }
    }

    std::vector<Ref<BaseModule>> SocialMapInfo::GetModulesFromSocialMap(const Player& player) const
    {
        // The biomes at the ends of every link of a held one: itself and its neighbours, each once.
        std::vector<Ref<SocialMapBuildingBiom>> near;
        for (const auto& held : GetSocialMapBiomOpen(player, true))
            for (const auto& link : BiomInfo::linkBioms())
            {
                const auto from = link.BiomFrom->Id, to = link.BiomTo->Id;
                if (from != held->building->IdBiom && to != held->building->IdBiom)
                    continue;
                for (const auto& biom : BuildingBiomsData)
                    if ((biom->building->IdBiom == from || biom->building->IdBiom == to) &&
                        std::ranges::find(near, biom) == near.end())
                        near.push_back(biom);
            }

        std::vector<Ref<BaseModule>> modules;
        // A player who is not on the map has no group, but then near is empty too and the loop
        // never touches the null.
        const auto group = GetSocPlayers(player);
        for (const auto& biom : near)
        {
            const auto id = biom->building->IdBiom;
            if (group->GetBiom(id).Explored)
            {
                for (const auto& building : MineOrLair)
                    if (building->IdBiom == id)
                        modules.push_back(building->ModuleReward);
            }
            else if (biom->CountMineOrLair < 1)
            {
                // Reached only while no mine or lair is counted here; the front of the list comes
                // up next.
                const auto& rewards = CollectionsExtensions::TryGetValueOrDefaultLog(ModulesReward, id);
                for (size_t i = 0; i < RewardsShown && !rewards.empty(); ++i)
                    modules.push_back(rewards.at(i));
            }
        }
        return modules;
    }

    Ref<SocialMapBuilding> SocialMapInfo::GetLairByModule(const std::string& moduleId) const
    {
        return CollectionsExtensions::Find(MineOrLair, [&](const auto& building)
                                           { return IsModule(moduleId)(building->ModuleReward); });
    }

    std::optional<EBiom> SocialMapInfo::FindRewardBiom(const std::string& moduleId) const
    {
        for (const auto& [biom, modules] : ModulesReward)
            if (std::ranges::any_of(modules, IsModule(moduleId)))
                return biom;
        return std::nullopt;
    }

    // Looks in ModulesReward alone: a module found only in a mine or lair gives none here, unlike
    // in GetBiomNameByModule.
    Ref<SocialMapBiomData> SocialMapInfo::GetBiomByModule(const std::string& moduleId,
                                                          const SocialMapPlayers& group) const
    {
        const auto biom = FindRewardBiom(moduleId);
        return biom ? group.FindBiom(*biom) : nullptr;
    }

    Ref<SocialMapBiomData> SocialMapInfo::GetBiomByLair(EBiom biom, const SocialMapPlayers& group) const
    {
        return group.FindBiom(biom);
    }

    std::string SocialMapInfo::GetBiomNameByModule(const std::string& moduleId) const
    {
        // A mine or lair wins over the reward lists; a module found in neither falls back to
        // EBiom::None.
        const auto lair = GetLairByModule(moduleId);
        return BiomInfo::Name(lair ? lair->IdBiom : FindRewardBiom(moduleId).value_or(EBiom::None));
    }
}
