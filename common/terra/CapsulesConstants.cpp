/*
 * Defines the calculations of CapsulesConstants for capsules, outposts, harvesters, amplifiers and
 * radars through the NOT_BUILT macros. No body reads the building, map or player passed to it, so
 * no limit, speed or time is derived here. GetCapsuleDescription returns a reference and therefore
 * keeps a static object to refer to.
 */
#include "common/terra/CapsulesConstants.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const LandingCapsuleType& CapsulesConstants::GetCapsuleDescription(EBuilding capsuleId)
    {
        NOT_BUILT;
        // One object stands behind the reference for each capsule id, so the address returned does
        // not tell two ids apart. It is static because the reference must outlive the call.
        static LandingCapsuleType none{};
        return none;
    }

    int CapsulesConstants::LandingAllyLimit(const Building& capsule)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::LandingDronLimit(const Building& capsule)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::LandingHealthLimit(const Building& capsule)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::GetSuperReloadTime(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    void CapsulesConstants::SuperUseTime(Building& building)
    {
        NOT_BUILT;
    }

    int CapsulesConstants::GetSuperTimeToReload(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::OutpostAdditionAllyLimit(const Building& outpost)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::OutpostDefendersCount(const Building& outpost)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::OutpostDecreaseTerraCPSpeed(const Building& outpost)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::OutpostDecreaseTerraCPSpeed(const std::vector<Ref<Building>>& outposts,
                                                         const MapPos& terra)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::ZavodAdditionDronLimit(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::IsNearInSpiral(const Building& building, const MapPos& terra, int count)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::ZavodIsTerraProtected(const Building& building, const MapPos& terra)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::ZavodProtectedTerraCount(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::HarvesterGoldPerSecond(const Building& building, int cubes)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::HarvesterGoldLimit(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::HarvesterGoldLimit(const Building& building, const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::GetHarvesterCubes(const Building& building, const BaseMap& map)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::HarvesterGetAddCurrentGold(Building& building, int cubes, float addLimitHarvest)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::HarvesterGetAddCurrentGold(Building& building, int cubes, const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::HarvesterGetAddCurrentGold(Building& building, const BaseMap& map, const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::GetHarvesterTimeToFull(const Building& building, const PlayerParams& params)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::HarvesterElementTimerSeconds(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::HarvesterDestroyTerraSeconds(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::GetAddCurrentGold(Building& building, float addPerSecond, float limit)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::GetAddLimit(Building& building, float addPerSecond, float limit)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::AmplifierGoldLimit(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::AmplifierGetAddCurrentGold(Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::GetSynergyAdditionOr1(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::GetSynergyAlternativeOr1(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::RadarGoldLimit(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::RadarGetAddLimit(Building& radar)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::RadarHasGoldLimit(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::RadarGoldByCube(const DestroyRequest& dest)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::RadarGoldByCubeAdd(const Building& building, const DestroyRequest& dest)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::RadarGetTimeToFull(Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::RadarDroidDestroyTime(int cost, float fromRadar)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::RadarDestroyCube(Building& radar, const DestroyRequest& dest)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::RadarDestroy(Building& radar, int cost)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::RadarTimeForDestroyCube(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::RadarDecreaceTerraCp(const Building& radar)
    {
        NOT_BUILT_VALUE;
    }

    float CapsulesConstants::RadarBuildingsDamage(const Building& radar)
    {
        NOT_BUILT_VALUE;
    }

    int CapsulesConstants::RadarNapalmDamage(const Building& radar)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::IsSlotDelivery(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::IsSlotMelt(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::IsLineAlly(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    bool CapsulesConstants::IsLineDron(const Building& building)
    {
        NOT_BUILT_VALUE;
    }
}
