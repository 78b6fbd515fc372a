/*
 * Defines the price, energy and kind queries of BuildingType and the catalogue access of
 * BuildingTypeData through the NOT_BUILT macros. No body reads a row's fields or the table of
 * rows. The two catalogue functions that return references each keep an empty static container to
 * refer to.
 */
#include "common/terra/BuildingType.h"

#include "base/NotBuilt.h"
#include "common/player/CurrencyAmmout.h"

namespace Trelvane::Common
{
    int BuildingType::GetCost(int form) const
    {
        NOT_BUILT_VALUE;
    }

    // The header only forward-declares CurrencyAmmout, so this source file includes its full
    // definition to return one by value.
    CurrencyAmmout BuildingType::GetBuildCost(int form) const
    {
        NOT_BUILT_VALUE;
    }

    int BuildingType::GetGoldCost(int form) const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout BuildingType::GetRestoreCost(int form) const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout BuildingType::GetRestoreCost(int form, const Player& player) const
    {
        NOT_BUILT_VALUE;
    }

    float BuildingType::GetMaxEnergy(int form, int upgrade) const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout BuildingType::GetFlagCost(const PlayerCounters& counters) const
    {
        NOT_BUILT_VALUE;
    }

    bool BuildingType::IsEnergyConsumer() const
    {
        NOT_BUILT_VALUE;
    }

    bool BuildingType::IsEnergySource() const
    {
        NOT_BUILT_VALUE;
    }

    const OrderedMap<EBuilding, const BuildingType*>& BuildingTypeData::Buildings()
    {
        NOT_BUILT;
        // Created once, on the first call that gets here, and shared afterwards. It has to be
        // static, since a reference to a local map would dangle; callers get it as const and
        // cannot fill it.
        static OrderedMap<EBuilding, const BuildingType*> none{};
        return none;
    }

    const std::vector<const BuildingType*>& BuildingTypeData::Skins()
    {
        NOT_BUILT;
        // Static for the same reason as the map in Buildings: the reference must stay valid after
        // the return.
        static std::vector<const BuildingType*> none{};
        return none;
    }

    const BuildingType* BuildingTypeData::Type(EBuilding id)
    {
        NOT_BUILT_VALUE;
    }
}
