/*
 * Declares the base values and the calculations for landing and tactic capsules, amplifiers,
 * radars and super buildings. The class has no state of its own; what changes with time lives in
 * the building that is passed in. Methods that take a building as non-const write to its effects,
 * so calling one is more than a question. The others combine these constants with synergy, the
 * bonus of the league or the player's achievements and leave everything as it was.
 */
#pragma once

#include <array>
#include <vector>

#include "base/Ref.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    struct BaseMap;
    struct Building;
    struct DestroyRequest;
    struct Player;
    struct PlayerParams;

    // A landing capsule that a player can choose.
    struct LandingCapsuleType
    {
        EBuilding Id;
        // Taken as it is by LandingHealthLimit, while the limits of allies and drones are scaled
        // by effectivity.
        int Lifes;
        int SlotsCount;
        // At effectivity 1, like DronsCount.
        int AllyLimit;
        int DronsCount;
    };

    // The effects of the landing and tactic capsules, of amplifiers and of super buildings. They grow with the
    // synergy of the building.
    class CapsulesConstants
    {
    public:
        static constexpr int MaxCapsulesCount = 5;
        static constexpr float FalgCostDecreaseProcent = 1.0F;
        static constexpr float FalgEffectDecrease = 0.75F;
        // Seconds at effectivity 1, which is twelve hours.
        static constexpr int SuperReloadTime = 43200;
        // Allies at effectivity 1, for an outpost that is not alternative.
        static constexpr int OutpostAllyBonus = 10;
        // Defenders for each point of synergy addition.
        static constexpr int OutpostDefendersCountBase = 2;
        // For each point of alternative synergy, and for each outpost near the cell.
        static constexpr float OutpostDecreaceCPSpeed = 0.0025F;
        static constexpr float OutpostDecreaceCPMin = 0.3F;
        static constexpr int ZavodDronBonus = 20;
        // Cells that an alternative plant protects without any synergy; each point adds
        // ProtectedTerraCountDop.
        static constexpr int ProtectedTerraCountBase = 3;
        static constexpr int ProtectedTerraCountDop = 2;
        static constexpr int HarvesterGoldByHouer = 1;
        // Before the bonus of the league and effectivity: a bonus of 1.5 and an effectivity of 2
        // make it 600.
        static constexpr int HarvesterGoldLimitBase = 200;
        // An amplifier of form 0 without upgrades fills its limit of 20 in 200 seconds.
        static constexpr float AddAmplifierGoldPerSecond = 0.1F;
        // The whole budget before the league bonus and effectivity. It refills over
        // Times::RadarLimitRestoreTime.
        static constexpr int RadarGoldDayLimit = 2500;
        // Added to the gold value of DronYellow for each whole unit of the destroyed size.
        static constexpr int RadarGoldByCubeBase = 100;
        static constexpr float DroidDestroyTime = 5.0F;
        static constexpr float DroidDestroyTimeDop = 0.15F;
        // Used by RadarGoldByCubeAdd; the payment in RadarDestroyCube leaves it out.
        static constexpr float RadarGoldByDestoyedCubeCoeff = 0.5F;
        static constexpr float RadarDecreaceTerraCpCount = 0.5F;
        static constexpr float RadarDecreaceBuildingsHealth = 0.5F;
        // Dealt even without synergy. A synergy of 2 adds 2 * RadarNapalmDamageDop, which makes
        // 700.
        static constexpr int RadarNapalmDamageBase = 500;
        static constexpr int RadarNapalmDamageDop = 100;

        // Indexed by the number of EBuilding, so the rows must stay in the order of that enum,
        // starting at number 0.
        static constexpr std::array<LandingCapsuleType, 4> PlayerCapsules{{
            {EBuilding::Landing, 3, 2, 5, 10},
            {EBuilding::LandingStronghold, 5, 3, 15, 15},
            {EBuilding::LandingDroidFarm, 5, 3, 5, 20},
            {EBuilding::LandingAegis, 6, 3, 5, 15},
        }};

        // In which order a cell is reached from a building at its centre, by the offset of the two.
        static constexpr int SpiralMatrixCentr = 2;
        // Read as [x][y]. Each rank from 1 to 25 stands here once, so a count of n covers exactly
        // n cells; a repeated rank would break that.
        static constexpr int SpiralMatrix[5][5] = {
            {23, 17, 11, 18, 24}, {16, 6, 2, 7, 19}, {10, 5, 1, 3, 12}, {15, 9, 4, 8, 20}, {22, 14, 13, 21, 25},
        };

        static const LandingCapsuleType& GetCapsuleDescription(EBuilding capsuleId);
        static int LandingAllyLimit(const Building& capsule);
        static int LandingDronLimit(const Building& capsule);
        static int LandingHealthLimit(const Building& capsule);

        // A super building is used for a time and then reloads.
        static int GetSuperReloadTime(const Building& building);
        // Call it once when the use begins. It overwrites the time of the last use, so a second
        // call starts the wait anew.
        static void SuperUseTime(Building& building);
        static int GetSuperTimeToReload(const Building& building);
        static bool IsSuperReady(const Building& building);

        static int OutpostAdditionAllyLimit(const Building& outpost);
        static int OutpostDefendersCount(const Building& outpost);
        static float OutpostDecreaseTerraCPSpeed(const Building& outpost);
        static float OutpostDecreaseTerraCPSpeed(const std::vector<Ref<Building>>& outposts, const MapPos& terra);

        static int ZavodAdditionDronLimit(const Building& building);
        static bool IsNearInSpiral(const Building& building, const MapPos& terra, int count);
        static bool ZavodIsTerraProtected(const Building& building, const MapPos& terra);
        static int ZavodProtectedTerraCount(const Building& building);

        // Harvesters dig gold from all the land of their owner.
        static float HarvesterGoldPerSecond(const Building& building, int cubes);
        static int HarvesterGoldLimit(const Building& building);
        static int HarvesterGoldLimit(const Building& building, const Player& player);
        static int GetHarvesterCubes(const Building& building, const BaseMap& map);
        // The caller gives the factor for the limit here; the overloads with a player take it from
        // his achievements.
        static float HarvesterGetAddCurrentGold(Building& building, int cubes, float addLimitHarvest);
        static float HarvesterGetAddCurrentGold(Building& building, int cubes, const Player& player);
        static float HarvesterGetAddCurrentGold(Building& building, const BaseMap& map, const Player& player);
        static int GetHarvesterTimeToFull(const Building& building, const PlayerParams& params);
        static float HarvesterElementTimerSeconds(const Building& building);
        static float HarvesterDestroyTerraSeconds(const Building& building);

        // Bring the stored gold, or the budget, up to the present second and answer it.
        static float GetAddCurrentGold(Building& building, float addPerSecond, float limit);
        static float GetAddLimit(Building& building, float addPerSecond, float limit);

        static int AmplifierGoldLimit(const Building& building);
        static float AmplifierGetAddCurrentGold(Building& building);

        static float GetSynergyAdditionOr1(const Building& building);
        static float GetSynergyAlternativeOr1(const Building& building);

        // Radars pay for destroyed terrain out of a budget.
        static int RadarGoldLimit(const Building& building);
        static float RadarGetAddLimit(Building& radar);
        // Call RadarGetAddLimit first if the answer has to hold for the present second.
        static bool RadarHasGoldLimit(const Building& building);
        static float RadarGoldByCube(const DestroyRequest& dest);
        static int RadarGoldByCubeAdd(const Building& building, const DestroyRequest& dest);
        static int RadarGetTimeToFull(Building& building);
        static float RadarDroidDestroyTime(int cost, float fromRadar);
        static int RadarDestroyCube(Building& radar, const DestroyRequest& dest);
        // Answers the gold really paid, which can be less than the cost.
        static int RadarDestroy(Building& radar, int cost);
        static float RadarTimeForDestroyCube(const Building& building);
        static float RadarDecreaceTerraCp(const Building& radar);
        static float RadarBuildingsDamage(const Building& radar);
        static int RadarNapalmDamage(const Building& radar);

        static bool IsSlotDelivery(const Building& building);
        static bool IsSlotMelt(const Building& building);
        static bool IsLineAlly(const Building& building);
        static bool IsLineDron(const Building& building);
    };
}
