/*
 * Works out what capsules, outposts, plants, harvesters, amplifiers and radars give, mostly as a
 * base constant scaled by the synergy of the building. Two stores in the building's effects fill
 * with time through Accrue: Energy holds gold that is ready, Limit the budget that a radar may
 * still pay out. RadarDestroy first tops up the budget and then moves gold from it to Energy.
 * Methods that take a const building only read it, so they see the stores as the last update left
 * them.
 */
#include "common/terra/buildings/CapsulesConstants.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        float Effectivity(const Building& building)
        {
            return building.GetSynergyMainEffectivity();
        }

        float GoldBonus()
        {
            // The current league must be set before the gold limit of a harvester or a radar is
            // asked for, since its bonus scales both.
            return LeagueData::CurrentLeague->GoldBonus;
        }

        float YellowGold()
        {
            return static_cast<float>(MainConstants::GetGoldCost(ECurrency::DronYellow));
        }

        float HarvesterLimit(const Building& building)
        {
            return GoldBonus() * CapsulesConstants::HarvesterGoldLimitBase * Effectivity(building);
        }

        // Adds what has come in since the last call. What came in beyond the limit is lost.
        float Accrue(Building& building, float BuildingEffect::* store, float addPerSecond, float limit)
        {
            // The member pointer picks the store, so that gold and budget follow one rule.
            auto& effects = building.Effects();
            const float add = effects.CountAddSinceLastTake(addPerSecond);
            // The cap is put on the sum: 90 stored and 30 added under a limit of 100 leave 100. A
            // store that is above a limit that has shrunk since is cut down as well, even if
            // nothing came in.
            return effects.*store = std::min(add + effects.*store, limit);
        }
    }

    const LandingCapsuleType& CapsulesConstants::GetCapsuleDescription(EBuilding capsuleId)
    {
        // The number of the id is the index, and at() throws std::out_of_range for a number past
        // the end of the table.
        return PlayerCapsules.at(static_cast<size_t>(capsuleId));
    }

    int CapsulesConstants::LandingAllyLimit(const Building& capsule)
    {
        // The fraction is cut: an effectivity of 0.5 turns 15 allies into 7.
        return ToIntTruncated(Effectivity(capsule) * static_cast<float>(GetCapsuleDescription(capsule.Id).AllyLimit));
    }

    int CapsulesConstants::LandingDronLimit(const Building& capsule)
    {
        return ToIntTruncated(Effectivity(capsule) * static_cast<float>(GetCapsuleDescription(capsule.Id).DronsCount));
    }

    // In force: Player::SetCapsule, with those of bonuses.
    int CapsulesConstants::LandingHealthLimit(const Building& capsule)
    {
        return GetCapsuleDescription(capsule.Id).Lifes;
    }

    // ---- super buildings ----

    int CapsulesConstants::GetSuperReloadTime(const Building& building)
    {
        // Effectivity divides, so a better building reloads sooner: 43200 seconds at 1, 21600 at
        // 2.
        return ToIntTruncated(SuperReloadTime / Effectivity(building));
    }

    void CapsulesConstants::SuperUseTime(Building& building)
    {
        constexpr float useTime = 10800;
        // Last is set to the end of the use, which lies ahead, so that the reload counts from
        // there. At effectivity 1 the building is ready again after 10800 + 43200 = 54000 seconds.
        // Effectivity shortens the use as well as the reload.
        building.Effects().Last = Times::After(MathExtensions::Round(useTime / Effectivity(building)));
    }

    int CapsulesConstants::GetSuperTimeToReload(const Building& building)
    {
        // Without effects the building counts as used just now and shows a whole reload.
        // IsSuperReady therefore has to look at E before it asks for this time.
        const int last = building.E ? building.E->Last : Times::Now;
        return GetSuperReloadTime(building) + Times::GlobalSecondsFromNow(last);
    }

    bool CapsulesConstants::IsSuperReady(const Building& building)
    {
        return !building.E || GetSuperTimeToReload(building) <= 0; // a new one can be used at once
    }

    // ---- outposts ----

    int CapsulesConstants::OutpostAdditionAllyLimit(const Building& outpost)
    {
        // Only an outpost that is not alternative brings allies: at effectivity 1.5 they are 15.
        return outpost.IsAlternative() ? 0 : ToIntTruncated(Effectivity(outpost) * OutpostAllyBonus);
    }

    int CapsulesConstants::OutpostDefendersCount(const Building& outpost)
    {
        // Only whole defenders count: a synergy addition of 1.4 gives 2, and 1.5 gives 3.
        return ToIntTruncated(OutpostDefendersCountBase * outpost.GetSynergyAddition());
    }

    float CapsulesConstants::OutpostDecreaseTerraCPSpeed(const Building& outpost)
    {
        return outpost.GetSynergyAlternative() * OutpostDecreaceCPSpeed;
    }

    float CapsulesConstants::OutpostDecreaseTerraCPSpeed(const std::vector<Ref<Building>>& outposts,
                                                         const MapPos& terra)
    {
        float sum = 0;
        // The effects of several outposts add up, and the sum is not bounded here. Outposts that
        // are not near the cell are passed over, and an empty list gives 0.
        for (const auto& outpost : outposts)
            if (outpost->IsNearTerra(terra, 1))
                sum += OutpostDecreaseTerraCPSpeed(*outpost);
        return sum;
    }

    // ---- plants ----

    int CapsulesConstants::ZavodAdditionDronLimit(const Building& building)
    {
        return building.IsAlternative() ? 0 : ToIntTruncated(Effectivity(building) * ZavodDronBonus);
    }

    bool CapsulesConstants::IsNearInSpiral(const Building& building, const MapPos& terra, int count)
    {
        const auto pos = building.GetMapPos();
        // The offset runs from the cell to the building, so a cell on the other side has another
        // rank. With a count of 3 the protected cells are the building's own, the one at X + 1 and
        // the one at Y - 1.
        const int x = pos.X - terra.X + SpiralMatrixCentr;
        const int y = pos.Y - terra.Y + SpiralMatrixCentr;
        constexpr int size = std::size(SpiralMatrix);
        // The range tests must come before the matrix is read. They also mean that a cell more
        // than two steps away on either axis is not near, whatever the count.
        return x >= 0 && y >= 0 && x < size && y < size && SpiralMatrix[x][y] <= count;
    }

    bool CapsulesConstants::ZavodIsTerraProtected(const Building& building, const MapPos& terra)
    {
        return building.IsAlternative() && IsNearInSpiral(building, terra, ZavodProtectedTerraCount(building));
    }

    int CapsulesConstants::ZavodProtectedTerraCount(const Building& building)
    {
        if (!building.IsAlternative())
            return 0;
        // An alternative synergy of 1.5 protects 2 * 1.5 + 3 = 6 cells, and without synergy there
        // are still 3.
        return ToIntTruncated(ProtectedTerraCountDop * building.GetSynergyAlternative() + ProtectedTerraCountBase);
    }

    // ---- harvesters ----

    float CapsulesConstants::HarvesterGoldPerSecond(const Building& building, int cubes)
    {
        // 1000 cubes bring 0.2 gold a second. An alternative harvester digs none.
        return building.IsAlternative() ? 0 : static_cast<float>(cubes) * 0.0002F;
    }

    int CapsulesConstants::HarvesterGoldLimit(const Building& building)
    {
        return ToIntTruncated(HarvesterLimit(building));
    }

    int CapsulesConstants::HarvesterGoldLimit(const Building& building, const Player& player)
    {
        const float limit = HarvesterLimit(building);
        const float bonus = 1 + 0.1F * static_cast<float>(player.Achivements.GetCount(EStartMapBonus::Harvest));
        CLOG(Info, fmt::format("LogsBonus buf = {0} limit = {1} sum = {2}", bonus, limit, limit * bonus));
        // The bonus works on the limit before its fraction is cut. A limit of 200 with two counts
        // of Harvest becomes 240.
        return ToIntTruncated(limit * bonus);
    }

    int CapsulesConstants::GetHarvesterCubes(const Building& building, const BaseMap& map)
    {
        // A cell that is missing or has no owner gives no cubes, not even the 100 that an owner
        // starts with.
        const auto cell = map.GetTerraOrNull(building.GetMapPos());
        if (!cell || cell->Owner.empty())
            return 0;
        int cubes = 100;
        // Crashed cubes are taken off cell by cell: two cells of 500 and 300 cubes, the second
        // with 50 crashed, give 100 + 500 + 250 = 850.
        map.ForAllTerras(cell->Owner, [&](const auto& terra) { cubes += terra.Cubes() - terra.Crashed; });
        return cubes;
    }

    float CapsulesConstants::HarvesterGetAddCurrentGold(Building& building, int cubes, float addLimitHarvest)
    {
        // addLimitHarvest is a factor in spite of its name, and it is applied after the limit has
        // been cut to a whole number.
        const float limit = static_cast<float>(HarvesterGoldLimit(building)) * addLimitHarvest;
        return GetAddCurrentGold(building, HarvesterGoldPerSecond(building, cubes), limit);
    }

    float CapsulesConstants::HarvesterGetAddCurrentGold(Building& building, int cubes, const Player& player)
    {
        const auto limit = static_cast<float>(HarvesterGoldLimit(building, player));
        return GetAddCurrentGold(building, HarvesterGoldPerSecond(building, cubes), limit);
    }

    float CapsulesConstants::HarvesterGetAddCurrentGold(Building& building, const BaseMap& map, const Player& player)
    {
        // The rate of an alternative building is 0 whatever the cubes, so any number will do here
        // and the walk over the owner's land is spared.
        const int cubes = building.IsAlternative() ? 100 : GetHarvesterCubes(building, map);
        return HarvesterGetAddCurrentGold(building, cubes, player);
    }

    int CapsulesConstants::GetHarvesterTimeToFull(const Building& building, const PlayerParams& params)
    {
        // Counts from an empty store and without the Harvest bonus of the player: a limit of 200
        // at 0.2 a second takes 1000 seconds.
        const float speed = HarvesterGoldPerSecond(building, GetHarvesterCubes(building, params.Terra->Map));
        // One that digs nothing has no time to show.
        return speed > 0 ? MathExtensions::Round(static_cast<float>(HarvesterGoldLimit(building)) / speed) : 0;
    }

    // The two bases bear each other's names.
    float CapsulesConstants::HarvesterElementTimerSeconds(const Building& building)
    {
        return Times::HarvesterDestroyTerraSecondsBase / GetSynergyAdditionOr1(building);
    }

    float CapsulesConstants::HarvesterDestroyTerraSeconds(const Building& building)
    {
        return Times::HarvesterElementFromTerraSecondsBase / GetSynergyAlternativeOr1(building);
    }

    // ---- what gathers gold ----

    float CapsulesConstants::GetAddCurrentGold(Building& building, float addPerSecond, float limit)
    {
        return Accrue(building, &BuildingEffect::Energy, addPerSecond, limit);
    }

    float CapsulesConstants::GetAddLimit(Building& building, float addPerSecond, float limit)
    {
        // The same rule as for gold, but on Limit, so that the budget of a radar and its gold stay
        // apart.
        return Accrue(building, &BuildingEffect::Limit, addPerSecond, limit);
    }

    int CapsulesConstants::AmplifierGoldLimit(const Building& building)
    {
        // Multiplies before it divides, so that no upgrade is lost to rounding: form 1 with three
        // upgrades holds 13 * 30 / 10 = 39, and form 0 without upgrades 20.
        return (building.Up + 10) * (10 * building.Form + 20) / 10;
    }

    float CapsulesConstants::AmplifierGetAddCurrentGold(Building& building)
    {
        return GetAddCurrentGold(building, AddAmplifierGoldPerSecond, static_cast<float>(AmplifierGoldLimit(building)));
    }

    float CapsulesConstants::GetSynergyAdditionOr1(const Building& building)
    {
        // The callers divide a base time by this, so 1 leaves the time as it is when the building
        // has no such synergy. GetSynergyAlternativeOr1 does the same for the alternative one.
        return building.HasSynergyAddition() ? building.GetSynergyAddition() : 1;
    }

    float CapsulesConstants::GetSynergyAlternativeOr1(const Building& building)
    {
        return building.IsAlternative() ? building.GetSynergyAlternative() : 1;
    }

    // ---- radars ----

    int CapsulesConstants::RadarGoldLimit(const Building& building)
    {
        return ToIntTruncated(GoldBonus() * RadarGoldDayLimit * Effectivity(building));
    }

    float CapsulesConstants::RadarGetAddLimit(Building& radar)
    {
        const auto limit = static_cast<float>(RadarGoldLimit(radar));
        // The rate follows from the limit, so an empty budget fills in RadarLimitRestoreTime
        // however large it is.
        return GetAddLimit(radar, limit / Times::RadarLimitRestoreTime, limit);
    }

    bool CapsulesConstants::RadarHasGoldLimit(const Building& building)
    {
        // Reads the budget as it was last stored and adds nothing for the time since. It has to be
        // above the gold value of DronYellow; an equal amount is not enough.
        return building.E && building.E->Limit > YellowGold();
    }

    float CapsulesConstants::RadarGoldByCube(const DestroyRequest& dest)
    {
        // The fraction of the size is dropped before it is priced, so 2.9 pays as 2.
        return GoldBonus() * (std::trunc(dest.Size) * (YellowGold() + RadarGoldByCubeBase));
    }

    // In force: RadarDestroyCube, which adds all.
    int CapsulesConstants::RadarGoldByCubeAdd(const Building&, const DestroyRequest& dest)
    {
        return ToIntTruncated(RadarGoldByCube(dest) * RadarGoldByDestoyedCubeCoeff);
    }

    int CapsulesConstants::RadarGetTimeToFull(Building& building)
    {
        const float filled = RadarGetAddLimit(building) / static_cast<float>(RadarGoldLimit(building));
        return ToIntTruncated(filled * Times::RadarLimitRestoreTime);
    }

    float CapsulesConstants::RadarDroidDestroyTime(int cost, float fromRadar)
    {
        const double time = MathExtensions::CompoundInterest(DroidDestroyTime, 0.8, cost - 1);
        // Of fromRadar only the sign matters: any value above 0 makes the time 1.3 times as long.
        return static_cast<float>(fromRadar > 0 ? time * 1.3 : time);
    }

    int CapsulesConstants::RadarDestroyCube(Building& radar, const DestroyRequest& dest)
    {
        return RadarDestroy(radar, ToIntTruncated(RadarGoldByCube(dest)));
    }

    int CapsulesConstants::RadarDestroy(Building& radar, int cost)
    {
        auto& effects = radar.Effects();
        // The budget must be brought up to the present before it is spent, or what came in since
        // the last call could not be paid out.
        RadarGetAddLimit(radar);
        // Pays what is there if the budget falls short: a cost of 300 against 120.6 gives 120, and
        // 0.6 stays in the budget.
        const int gold = ToIntTruncated(std::min(static_cast<float>(cost), effects.Limit));
        // Energy gains just what Limit loses, so gold is neither made nor lost here. Energy is not
        // capped at this point.
        effects.Energy += static_cast<float>(gold);
        effects.Limit -= static_cast<float>(gold);
        return gold;
    }

    float CapsulesConstants::RadarTimeForDestroyCube(const Building& building)
    {
        return Times::RadarDestoyCubeSeconds / GetSynergyAdditionOr1(building);
    }

    float CapsulesConstants::RadarDecreaceTerraCp(const Building& radar)
    {
        return Effectivity(radar) * RadarDecreaceTerraCpCount;
    }

    float CapsulesConstants::RadarBuildingsDamage(const Building& radar)
    {
        return radar.GetSynergyAddition() * RadarDecreaceBuildingsHealth;
    }

    int CapsulesConstants::RadarNapalmDamage(const Building& radar)
    {
        // Uses the raw synergy and cuts only its part: 1.25 gives 125 + 500 = 625.
        return ToIntTruncated(radar.Synergy * RadarNapalmDamageDop) + RadarNapalmDamageBase;
    }

    // ---- what a capsule gives its owner ----

    bool CapsulesConstants::IsSlotDelivery(const Building& building)
    {
        return building.Id == EBuilding::TacticHarvester || building.Id == EBuilding::LandingStronghold ||
               building.Id == EBuilding::LandingDroidFarm;
    }

    bool CapsulesConstants::IsSlotMelt(const Building& building)
    {
        // LandingDroidFarm is on this list and on that of IsSlotDelivery, so the two answers don't
        // exclude each other.
        return building.Id == EBuilding::TacticRadar || building.Id == EBuilding::LandingDroidFarm ||
               building.Id == EBuilding::LandingAegis;
    }

    bool CapsulesConstants::IsLineAlly(const Building& building)
    {
        return building.Id == EBuilding::LandingStronghold || building.Id == EBuilding::TacticOutpost;
    }

    bool CapsulesConstants::IsLineDron(const Building& building)
    {
        return building.Id == EBuilding::LandingAegis || building.Id == EBuilding::TacticPlant;
    }
}
