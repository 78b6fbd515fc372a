#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/EBuilding.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    struct AnyItem;
    struct Building;
    struct CombatProfile;
    struct CurrencyAmmout;
    struct Player;
    struct PlayerCounters;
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

        virtual ~BuildingType() = default;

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

    // A kind that makes something when it is used.
    struct IBuildingUse
    {
        using TryBuy = std::function<bool(const AnyItem&)>;
        using AddResult = std::function<void(const AnyItem&)>;

        virtual ~IBuildingUse() = default;

        // Hands out a finished product and starts the next one, of which altState tells the kind or the number.
        virtual void Use(Building& building, int altState, const PlayerParams& params, const TryBuy& tryBuy,
                         const AddResult& addResult) const = 0;

        // What the building will hand out, if anything.
        virtual std::optional<AnyItem> GetResult(const Building& building, const PlayerParams& params) const = 0;
    };

    class BuildingTypeData
    {
    public:
        static const OrderedMap<EBuilding, const BuildingType*>& Buildings();
        static const std::vector<const BuildingType*>& Skins();

        // The row of a kind; an id without one is logged and has none.
        static const BuildingType* Type(EBuilding id);
    };
}
