/*
 * Answers questions about a kind of building from its catalogue row: prices by form, energy, and
 * what it makes when used. The catalogue is built on first use from BuildingTypeTable::Rows into a
 * map by id, and Skins, Lines and Type all read that map. The prices start from GetCost, which
 * scales the cost of form 0.
 */
#include "common/terra/buildings/BuildingType.h"

#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfiles.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/buildings/BuildingTypeTable.h"
#include "common/terra/buildings/IBuildingUse.h"
#include "common/terra/holding/PlayerCounters.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    const IBuildingUse* BuildingType::GetUse() const
    {
        // One object per kind is shared by all callers and lives until exit, so the pointer must
        // not be deleted. Null means that the kind has no use.
        static const BuildingTypeSBochka bochka;
        static const BuildingTypeSCatapult catapult;
        static const BuildingTypeSTeplica teplica;
        static const BuildingTypeZTrap trap;
        switch (Id)
        {
        case EBuilding::SBochka: return &bochka;
        case EBuilding::SCatapult: return &catapult;
        case EBuilding::STeplica: return &teplica;
        case EBuilding::ZTrap: return &trap;
        default: return nullptr;
        }
    }

    int BuildingType::GetCost(int form) const
    {
        // A cost of 50 gives 50, 100 and 200 for forms 0, 1 and 2; higher forms stay at 200.
        return Cost * (form == 0 ? 1 : form == 1 ? 2 : 4);
    }

    CurrencyAmmout BuildingType::GetBuildCost(int form) const
    {
        return {Currency, GetCost(form)};
    }

    int BuildingType::GetGoldCost(int form) const
    {
        return GetCost(form) * MainConstants::GetGoldCost(Currency);
    }

    CurrencyAmmout BuildingType::GetRestoreCost(int form) const
    {
        if (Currency == ECurrency::Crystal)
            return {ECurrency::Crystal, GetCost(form)};
        // Half as much again as the gold value, multiplied before the division: 15 gold gives 45 /
        // 2 = 22.
        return {ECurrency::Gold, GetGoldCost(form) * 3 / 2};
    }

    CurrencyAmmout BuildingType::GetRestoreCost(int form, const Player& player) const
    {
        const int discounts = player.Achivements.GetCount(EStartMapBonus::EffectiveInfrastructure);
        auto cost = GetRestoreCost(form);
        // Each count of the bonus takes 15% off: 200 with two of them becomes 140.
        cost.Ammount = ToIntTruncated(static_cast<float>(cost.Ammount) * (1 - 0.15F * static_cast<float>(discounts)));
        return cost;
    }

    float BuildingType::GetMaxEnergy(int form, int upgrade) const
    {
        // An upgrade adds a tenth: a base of 100 at form 1 with two upgrades takes 1.2 * 1.5 * 100
        // = 180.
        const float formFactor = form == 0 ? 1 : form == 1 ? 1.5F : form == 2 ? 3 : 5;
        return (1 + 0.1F * static_cast<float>(upgrade)) * formFactor * MaxEnergyBase;
    }

    CurrencyAmmout BuildingType::GetFlagCost(const PlayerCounters& counters) const
    {
        return {Currency, GetCost(0) * counters.TerraCount};
    }

    bool BuildingType::IsEnergyConsumer() const
    {
        return EnergyConsumer == EEnergyConsumer::Consumer || EnergyConsumer == EEnergyConsumer::SourceConsumer;
    }

    bool BuildingType::IsEnergySource() const
    {
        return EnergyConsumer == EEnergyConsumer::Source || EnergyConsumer == EEnergyConsumer::SourceConsumer;
    }

    const OrderedMap<EBuilding, Ref<const BuildingType>>& BuildingTypeData::Buildings()
    {
        static const auto buildings = []
        {
            OrderedMap<EBuilding, Ref<const BuildingType>> all;
            // If two rows had the same id, the later one would replace the earlier.
            for (const auto& row : BuildingTypeTable::Rows)
                all[row.Id] = MakeRef<const BuildingType>(row);
            return all;
        }();
        return buildings;
    }

    const std::vector<Ref<const BuildingType>>& BuildingTypeData::Skins()
    {
        static const auto skins = []
        {
            std::vector<Ref<const BuildingType>> all;
            for (const auto& [id, type] : Buildings())
                if (type->IsSkin())
                    all.push_back(type);
            return all;
        }();
        return skins;
    }

    std::map<int, std::vector<EBuilding>> BuildingTypeData::Lines(EBuildingGroup group)
    {
        std::map<int, std::vector<EBuilding>> lines;
        // Walks the enum and not the map, so the kinds of a league come in the order of ValuesOf.
        // A league that brings nothing to the group has no key.
        for (const auto id : ValuesOf<EBuilding>())
            if (const auto* type = Buildings().TryGet(id); type && (*type)->Group == group && !(*type)->IsSkin())
                lines[(*type)->League].push_back(id);
        return lines;
    }

    const BuildingType* BuildingTypeData::Type(EBuilding id)
    {
        // The catalogue keeps its own Ref until exit, so the raw pointer outlives this call.
        return CollectionsExtensions::TryGetValueOrDefaultLog(Buildings(), id).get();
    }

    const BuildingType& BuildingTypeData::Unknown()
    {
        // Fields that are not named here are zero. Id and BaseId are thus equal, and IsSkin
        // answers false.
        static const BuildingType unknown{.Group = EBuildingGroup::Objects,
                                          .CombatProfile = &CombatProfiles::BuildingDefault,
                                          .Currency = ECurrency::Gold};
        return unknown;
    }
}
