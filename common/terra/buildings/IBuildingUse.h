#pragma once

#include <functional>
#include <optional>

#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    struct Building;
    struct PlayerParams;

    // What a special kind of building makes when it is used. The state lies in the building's effect record.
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

    // The barrel brews the element of its location.
    struct BuildingTypeSBochka : IBuildingUse
    {
        static constexpr float CostCoef = 0.7F;
        static constexpr int Timer = 120; // seconds for one element
        static constexpr int MaxLoad = 20;

        static ETrigger GetElement(const PlayerParams& params);
        static int GetCost(const Building& building, int count, const PlayerParams& params); // gold

        void Use(Building& building, int count, const PlayerParams& params, const TryBuy& tryBuy,
                 const AddResult& addResult) const override;
        std::optional<AnyItem> GetResult(const Building& building, const PlayerParams& params) const override;
    };

    // The catapult gives back the fighters that it holds.
    struct BuildingTypeSCatapult : IBuildingUse
    {
        static constexpr float ReturnCoef = 0.1F;

        void Use(Building& building, int count, const PlayerParams& params, const TryBuy& tryBuy,
                 const AddResult& addResult) const override;
        std::optional<AnyItem> GetResult(const Building& building, const PlayerParams& params) const override;
    };

    // The greenhouse makes many items of a collection out of a few.
    struct BuildingTypeSTeplica : IBuildingUse
    {
        static constexpr int CollectionNeed = 5;
        static constexpr int CollectionAdd = 25;
        static constexpr int Timer = 10800; // seconds

        void Use(Building& building, int collection, const PlayerParams& params, const TryBuy& tryBuy,
                 const AddResult& addResult) const override;
        std::optional<AnyItem> GetResult(const Building& building, const PlayerParams& params) const override;
    };

    // The trap is armed with an item of a collection.
    struct BuildingTypeZTrap : IBuildingUse
    {
        static constexpr int CollectionNeed = 1;

        void Use(Building& building, int collection, const PlayerParams& params, const TryBuy& tryBuy,
                 const AddResult& addResult) const override;
        std::optional<AnyItem> GetResult(const Building&, const PlayerParams&) const override { return std::nullopt; }
    };
}
