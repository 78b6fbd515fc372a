/*
 * Defines the members of ReverseAttack and GetInfo of OfflineAttakReport, the type that
 * OfflineAttak returns by Ref. Each body is NOT_BUILT_VALUE, since every method has a result.
 */
#include "common/terra/ReverseAttack.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    EReverseAttackDirection ReverseAttack::GetAttackDirection() const
    {
        NOT_BUILT_VALUE;
    }

    // The overload is picked by the argument, a TerraPlayer here and a BaseTerra below, so a
    // caller can use whichever of the two it has at hand.
    float ReverseAttack::GetCP(const TerraPlayer& player) const
    {
        NOT_BUILT_VALUE;
    }

    float ReverseAttack::GetCP(const BaseTerra& map) const
    {
        NOT_BUILT_VALUE;
    }

    float ReverseAttack::GetCPWhithWaves(const TerraPlayer& player) const
    {
        NOT_BUILT_VALUE;
    }

    int ReverseAttack::GetSpeedUpCost(const TerraPlayer& player) const
    {
        NOT_BUILT_VALUE;
    }

    bool ReverseAttack::IsCanSpeedup() const
    {
        NOT_BUILT_VALUE;
    }

    bool ReverseAttack::IsNeedShowByTime() const
    {
        NOT_BUILT_VALUE;
    }

    // The one Is method here that is not const, so it cannot be asked of a const ReverseAttack as
    // its neighbours can.
    bool ReverseAttack::IsTryOnMap()
    {
        NOT_BUILT_VALUE;
    }

    bool ReverseAttack::IsEqual(const ReverseAttack& attack) const
    {
        NOT_BUILT_VALUE;
    }

    bool ReverseAttack::IsCorrect(const BaseMap& map) const
    {
        NOT_BUILT_VALUE;
    }

    // The attack itself is const here, but the map is passed for modification, so a const map will
    // not do.
    Ref<OfflineAttakReport> ReverseAttack::OfflineAttak(BaseTerra& map, float coef) const
    {
        NOT_BUILT_VALUE;
    }

    std::string ReverseAttack::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string ReverseAttack::ToStringName() const
    {
        NOT_BUILT_VALUE;
    }

    std::string OfflineAttakReport::GetInfo() const
    {
        NOT_BUILT_VALUE;
    }
}
