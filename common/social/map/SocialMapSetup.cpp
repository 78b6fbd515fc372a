/*
 * Fills a social map before its groups play on it: a module stat, reward modules and a building
 * for each biome, biome data for each group, and then the ways of the monsters. Load takes the
 * stats from one list of module types that shrinks with each biome. Players must hold the groups
 * beforehand, as only the groups found there get biome data.
 */
#include <algorithm>

#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/modules/GenerateModule.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/MathExtensions.h"

// How the server prepares a map for the groups that will play on it.
namespace Trelvane::Common
{
    namespace
    {
        constexpr int ModulesInBiom = 6;

        // The stat whose modules a biome will reward. No two biomes share one.
        EParamType DrawStat(std::vector<const BaseModuleType*>& candidates, int difficult)
        {
            std::vector<const BaseModuleType*> fitting;
            std::ranges::copy_if(candidates, std::back_inserter(fitting),
                                 [&](const auto* type) { return type->Biom == difficult; });
            // Stats drawn for earlier biomes may have used up the types of this difficulty, even
            // if the full list had some.
            if (fitting.empty())
                throw std::logic_error("too few kinds of module for biomes of difficulty " + std::to_string(difficult));
            const auto stat = MathExtensions::RandomS(fitting)->ImpactType;
            // Goes by stat, not by difficulty: if types of difficulty 1 and 2 share the drawn
            // stat, both leave the caller's list.
            std::erase_if(candidates, [&](const auto* type) { return type->ImpactType == stat; });
            return stat;
        }
    }

    void SocialMapInfo::Load()
    {
        // Emptied first, so that a second call replaces the content instead of doubling it.
        BuildingBiomsData.clear();
        ModulesReward.clear();
        for (const auto& group : Players)
            group->BiomsData.clear();

        std::vector<const BaseModuleType*> candidates;
        std::ranges::copy_if(BaseModuleTypes::ModulesList(), std::back_inserter(candidates),
                             [](const auto* type) { return type->Biom != 0; });
        for (const auto& [id, biom] : BiomInfo::SocialMapBioms())
        {
            const auto stat = DrawStat(candidates, biom->Difficult);
            auto& modules = ModulesReward[id];
            for (int i = 0; i < ModulesInBiom; ++i)
                modules.push_back(GenerateModule::GenerateModuleForSocial(stat));
            BuildingBiomsData.push_back(MakeRef<SocialMapBuildingBiom>(id, biom->IdBuilding, stat));
            // The number is the group's index in Players and starts at 0 again for each biome.
            for (int number = 0; const auto& group : Players)
                group->BiomsData.push_back(MakeRef<SocialMapBiomData>(id, number++));
        }
        // Has to follow the loop, because the ends of the ways are buildings made there.
        LoadWayOfMonster();
    }

    void SocialMapInfo::LoadWayOfMonster()
    {
        WayOfMonsters.clear();
        const auto target = [this](std::optional<EBiom> biom) { return biom ? GetBuilding(*biom) : nullptr; };
        for (const auto& path : BiomInfo::Paths())
            WayOfMonsters.emplace_back(target(path.Start), target(path.End), path.Points);
    }
}
