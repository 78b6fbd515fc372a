#pragma once

#include <map>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    struct CombatProfile;
    struct CurrencyAmmout;
    struct Player;
    struct PlayerCounters;
    struct IBuildingUse;
    struct PlayerParams;

    // One kind of building: a row of the catalogue.
    struct BuildingType
    {
        EBuilding Id;
        EBuildingGroup Group;
        EBuilding BaseId; // the kind that this one is a skin of, else Id
        Ref<Common::CombatProfile> (*CombatProfile)();
        float MaxEnergyBase;  // energy that form 0 can take without upgrades
        float MaxSynergyMain; // synergy at full energy
        int Size;             // radius of the ground it covers
        EEnergyConsumer EnergyConsumer;
        int League; // from which it is offered
        int Cost;   // of form 0
        ECurrency Currency;
        EDecal Decal;
        int BaseForm;  // the form of BaseId at which a skin is offered
        int UsedLimit; // share of a cell's building limit

        // What the kind makes when it is used, for the few that do.
        const IBuildingUse* GetUse() const;

        int GetCost(int form) const;
        CurrencyAmmout GetBuildCost(int form) const;
        int GetGoldCost(int form) const;
        CurrencyAmmout GetRestoreCost(int form) const;
        CurrencyAmmout GetRestoreCost(int form, const Player& player) const;
        float GetMaxEnergy(int form, int upgrade) const;

        // A flag costs more the more land its owner holds.
        CurrencyAmmout GetFlagCost(const PlayerCounters& counters) const;

        bool IsEnergyConsumer() const;
        bool IsEnergySource() const;
        bool IsSkin() const { return Id != BaseId; }
    };

    class BuildingTypeData
    {
    public:
        static const OrderedMap<EBuilding, Ref<const BuildingType>>& Buildings();
        static const std::vector<Ref<const BuildingType>>& Skins();

        // The kinds that each league brings to a group, by their numbers; each has a research line, so skins are none.
        static std::map<int, std::vector<EBuilding>> Lines(EBuildingGroup group);

        // The row of a kind; an id without one is logged and has none.
        static const BuildingType* Type(EBuilding id);

        // Stands in for a kind that a newer server knows: something without size, energy and price.
        static const BuildingType& Unknown();
    };
}
