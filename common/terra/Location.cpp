#include "common/terra/Location.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::vector<EBonus> Location::PrisesBonuses() const
    {
        NOT_BUILT_VALUE;
    }

    EMainTargetGroup Location::GetTargetGroup() const
    {
        NOT_BUILT_VALUE;
    }

    int Location::GetTargetCount(const LocationTask* task) const
    {
        NOT_BUILT_VALUE;
    }

    bool Location::IsMap() const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<EMob> Location::GetAllBosses() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Location::GetAllBossesString() const
    {
        NOT_BUILT_VALUE;
    }

    int Location::GetImmortalTime() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Location::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    const OrderedMap<ELocation, Ref<const Location>>& LocationTypeData::Locations()
    {
        NOT_BUILT;
        static OrderedMap<ELocation, Ref<const Location>> none{};
        return none;
    }

    Ref<const Location> LocationTypeData::Type(ELocation id)
    {
        NOT_BUILT_VALUE;
    }

    Ref<const Location> LocationTypeData::Uncknown()
    {
        NOT_BUILT_VALUE;
    }
}
