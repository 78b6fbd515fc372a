/*
 * Defines the members of Building through the macros of base/NotBuilt.h: functions that return a
 * value use NOT_BUILT_VALUE, void ones use NOT_BUILT. No body names a field or a parameter, so no
 * result here is derived from the building's state. Effects differs in form, because it returns a
 * reference and needs an object behind it.
 */
#include "common/terra/Building.h"

#include "base/NotBuilt.h"
#include "common/player/CurrencyAmmout.h"

namespace Trelvane::Common
{
    const BuildingType* Building::Type() const
    {
        NOT_BUILT_VALUE;
    }

    int Building::GetSize() const
    {
        NOT_BUILT_VALUE;
    }

    EBuildingGroup Building::GetGroupType() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsLanding() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsTactic() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsCapsule() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsDestroing() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsUpgrading() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsForceAsEnemies() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsActive() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsBuild() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsMaxHP() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::HasBuff(EBuff buff) const
    {
        NOT_BUILT_VALUE;
    }

    float Building::GetSynergyMainToLimit() const
    {
        NOT_BUILT_VALUE;
    }

    float Building::GetMaxEnergy() const
    {
        NOT_BUILT_VALUE;
    }

    float Building::SetEnergyFromGenerators(float energy)
    {
        NOT_BUILT_VALUE;
    }

    void Building::AddBoost()
    {
        NOT_BUILT;
    }

    BuildingEffect& Building::Effects()
    {
        NOT_BUILT;
        // A reference needs an object that outlives the call, hence the static. It is one object
        // for all buildings and it is mutable, so a write through the returned reference would be
        // seen by later callers for any other building.
        static BuildingEffect none{};
        return none;
    }

    MapPos Building::GetMapPos() const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::EqualsByCoordinates(const Building& other) const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IntersectsByCoordinates(const Building& other, int size) const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsNearTerra(const MapPos& cell, int radius) const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsNear(const TerraPos& pos, float radius) const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsNearXZ(const TerraPos& pos, int radius) const
    {
        NOT_BUILT_VALUE;
    }

    bool Building::IsOnTerra(const MapPos& cell) const
    {
        NOT_BUILT_VALUE;
    }

    std::string Building::GetIdFromPos() const
    {
        NOT_BUILT_VALUE;
    }

    void Building::SetPositionToTemplate(const TerrainDataDescription& terra)
    {
        NOT_BUILT;
    }

    void Building::SetPositionFromTemplate(const TerrainDataDescription& terra)
    {
        NOT_BUILT;
    }

    int Building::GetCost() const
    {
        NOT_BUILT_VALUE;
    }

    // Returned by value, which needs the complete CurrencyAmmout type and so the include of its
    // header above.
    CurrencyAmmout Building::GetBuildCost() const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout Building::GetAddFormCost() const
    {
        NOT_BUILT_VALUE;
    }

    int Building::GetGoldCost() const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout Building::GetRestoreCost() const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout Building::GetRestoreCost(const Player& player) const
    {
        NOT_BUILT_VALUE;
    }

    int Building::GetDestroyGoldCost() const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout Building::GetRepearCost() const
    {
        NOT_BUILT_VALUE;
    }

    int Building::GetUpgradeGoldCost() const
    {
        NOT_BUILT_VALUE;
    }

    int Building::GetBuildTime() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<CombatProfile> Building::GetCombatProfile(int terraForce, bool dropCache, bool addForce)
    {
        NOT_BUILT_VALUE;
    }

    int Building::GetCP()
    {
        NOT_BUILT_VALUE;
    }

    std::string Building::GetBuildingName() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Building::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Building::GetInfo() const
    {
        NOT_BUILT_VALUE;
    }

    void Building::CopyFrom(const Building* source)
    {
        NOT_BUILT;
    }
}
