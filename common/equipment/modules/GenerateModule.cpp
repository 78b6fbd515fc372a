/*
 * Picks a random module among the types whose ImpactType matches the requested stat. With several
 * matches, GetModuleTypeFromChance turns each chance group into repeated entries and one entry of
 * the joined pool is taken, so the weighting comes from repetition. Defilement and rarity are
 * rolled afterwards.
 */
#include "common/equipment/modules/GenerateModule.h"

#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    Ref<BaseModule> GenerateModule::GenerateModuleForSocial(EParamType type)
    {
        std::vector<const BaseModuleType*> candidates;
        for (const auto* moduleType : BaseModuleTypes::All())
            if (moduleType->ImpactType == type)
                candidates.push_back(moduleType);
        if (candidates.empty())
            return nullptr;

        // A single match needs no weighting and is taken whatever its Chance.
        if (candidates.size() > 1)
        {
            std::vector<const BaseModuleType*> pool;
            for (const auto group : {ERarety::Legend, ERarety::Epic, ERarety::Rare, ERarety::Regular})
                std::ranges::copy(GetModuleTypeFromChance(group, candidates), std::back_inserter(pool));
            candidates = std::move(pool);
        }
        const auto& moduleType = *MathExtensions::RandomS(candidates);
        const bool isDefiled = Util::Rand100() <= 30;
        // A defiled module starts from Regular, and the second roll is made only for the others;
        // MinRarety may still raise either.
        const auto rarety = !isDefiled && Util::Rand100() > 49 ? ERarety::Rare : ERarety::Regular;
        auto module = moduleType.ToModule(std::max(rarety, moduleType.MinRarety), 0);
        if (isDefiled)
            module->Oskvernitj();
        return module;
    }

    std::vector<const BaseModuleType*> GenerateModule::GetModuleTypeFromChance(
        ERarety rarety, const std::vector<const BaseModuleType*>& types)
    {
        std::vector<const BaseModuleType*> group, drawn;
        std::ranges::copy_if(types, std::back_inserter(group),
                             [rarety](const auto* type) { return type->Chance == rarety; });
        if (group.empty())
            return drawn;
        // Each step up in the rarity's number halves the draws: number 1 gives 4, number 2 gives
        // 2. Types are drawn with repetition, so even a group of one fills its full share.
        const int draws = 8 >> ToNumber(rarety); // the commoner, the more often
        for (int i = 0; i < draws; ++i)
            drawn.push_back(MathExtensions::RandomS(group));
        return drawn;
    }
}
