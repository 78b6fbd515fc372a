/*
 * Carries out one use of a special building: finished goods go out through addResult, the price of
 * the next batch is asked of tryBuy, and the batch is noted in the building. Barrel and greenhouse
 * share TryCollect and Start, where Alt tells what is in work, zero meaning idle, and Last until
 * when. They collect, then pay, then start, so a player who cannot pay still receives what was
 * finished. The catapult only gives out and the trap only takes in, and neither of them waits.
 */
#include "common/terra/buildings/IBuildingUse.h"

#include "base/Rounding.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/EMob.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // Hands out what is finished. False while the building is still at work.
        bool TryCollect(const IBuildingUse& use, Building& building, const PlayerParams& params,
                        const IBuildingUse::AddResult& addResult)
        {
            auto& effects = building.Effects();
            if (effects.Alt == 0)
                return true;
            // The second in which the time runs out still counts as work.
            if (effects.Last >= Times::Now)
            {
                CLog::Error("Early use " + building.ToString());
                return false;
            }
            if (const auto result = use.GetResult(building, params))
                addResult(*result);
            // Cleared only once the result is handed over; left set, the same goods would go out
            // again at the next use.
            effects.Alt = 0;
            return true;
        }

        void Start(Building& building, int altState, int seconds)
        {
            building.Effects().Alt = static_cast<float>(altState);
            building.Effects().Last = Times::After(seconds);
        }
    }

    ETrigger BuildingTypeSBochka::GetElement(const PlayerParams& params)
    {
        return params.Terra ? params.Terra->GetLocation().Element : ETrigger::None;
    }

    int BuildingTypeSBochka::GetCost(const Building& building, int count, const PlayerParams& params)
    {
        // With no element the price is 0, which is why Use must refuse that case before it asks
        // for payment.
        const auto* element = BaseElementTypes::Type(GetElement(params));
        const int price = element ? element->Price : 0;
        // The fraction is dropped: 4 elements at a price of 3 without synergy cost 0.7 * 12 = 8.4,
        // so 8 gold.
        return ToIntTruncated((CostCoef - 0.2F * building.Synergy) * static_cast<float>(count * price));
    }

    void BuildingTypeSBochka::Use(Building& building, int count, const PlayerParams& params, const TryBuy& tryBuy,
                                  const AddResult& addResult) const
    {
        // The number comes from the player's device: a negative one would pay him.
        if (!TryCollect(*this, building, params, addResult) || count < 1 || count > MaxLoad ||
            !BaseElementTypes::Type(GetElement(params)))
            return;
        // Cost and time both grow with the count: a full load of 20 takes 2400 seconds.
        if (tryBuy(AnyItem(ECurrency::Gold, GetCost(building, count, params))))
            Start(building, count, Timer * count);
    }

    std::optional<AnyItem> BuildingTypeSBochka::GetResult(const Building& building, const PlayerParams& params) const
    {
        // Only the number was stored at the start. The element is that of the location in params
        // at the time of collecting.
        return AnyItem(GetElement(params), ToIntTruncated(building.GetSynergyAlternative()));
    }

    void BuildingTypeSCatapult::Use(Building& building, int, const PlayerParams& params, const TryBuy&,
                                    const AddResult& addResult) const
    {
        if (building.GetSynergyAddition() == 0)
            return;
        // Read before the two resets below, which wipe kind and number. GetResult here returns an
        // item in every case, so it is not checked.
        addResult(*GetResult(building, params));
        building.SetSynergyAlternative(0);
        building.SetSynergyAddition(0);
    }

    std::optional<AnyItem> BuildingTypeSCatapult::GetResult(const Building& building, const PlayerParams&) const
    {
        const auto mob = static_cast<EMob>(ToIntTruncated(building.GetSynergyAlternative()));
        return AnyItem(mob, ToIntTruncated(building.GetSynergyAddition()));
    }

    void BuildingTypeSTeplica::Use(Building& building, int collection, const PlayerParams& params, const TryBuy& tryBuy,
                                   const AddResult& addResult) const
    {
        if (TryCollect(*this, building, params, addResult) &&
            tryBuy(AnyItem(static_cast<ECollection>(collection), CollectionNeed)))
            Start(building, collection, Timer);
    }

    std::optional<AnyItem> BuildingTypeSTeplica::GetResult(const Building& building, const PlayerParams&) const
    {
        const auto collection = static_cast<ECollection>(ToIntTruncated(building.GetSynergyAlternative()));
        // The yield follows the effectivity at the time of collecting, with the fraction dropped:
        // 0.5 gives 12 items, not 12.5.
        return AnyItem(collection, ToIntTruncated(building.GetSynergyMainEffectivity() * CollectionAdd));
    }

    void BuildingTypeZTrap::Use(Building& building, int collection, const PlayerParams&, const TryBuy& tryBuy,
                                const AddResult&) const
    {
        // Arming again overwrites the kind that was set before and gives nothing back for it.
        if (tryBuy(AnyItem(static_cast<ECollection>(collection), CollectionNeed)))
            building.SetSynergyAlternative(static_cast<float>(collection));
    }
}
