/*
 * Lays out a boss's base around a root object, within a budget of combat points that depends on
 * his force and the enemy league. The constructor works out the budget and the rough price of a
 * wall piece and of a turret, and Build then spends it: wall groups with turrets first, then
 * single turrets on free cells. Economy buildings come last and aren't charged, so they depend on
 * free room and force alone. Positions are picked at random, so two bases of equal force differ.
 */
#include "client/battle/spawning/BossFortress.h"

#include <cmath>

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/spawning/TerraBuildingInitiator.h"
#include "client/battle/units/Person.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraForce.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int DefenceRadius = 12, EconomyRadius = 10;

        struct WallGroup
        {
            EEnviroment Id;
            int Pieces; // that it costs
        };

        constexpr std::array<WallGroup, 3> WallGroups{
            {{EEnviroment::WallGroup_1_5, 5}, {EEnviroment::WallGroup_2_6, 6}, {EEnviroment::WallGroup_3_11, 11}}};
    }

    BossFortress::BossFortress(const TerraBoss& boss, Object& root, const BuildingFrontController& flag)
        : root_(root),
          centre_(root.GetTransform().Position()),
          flag_(flag.GetTransform().Position()),
          force_(boss.Force)
    {
        constexpr int wallPoints = 20, turretPoints = 70, landPoints = 15;

        const int league = ServerComponentsExt::EnemyLeague();
        const double coefficient = CombatProfile::BuildingCpCoefficient(0, force_, league);
        wallCp_ = ToIntTruncated(coefficient * wallPoints);
        turretCp_ = ToIntTruncated(coefficient * turretPoints);
        // The flag's own points come off first. With 400 points for the force and a flag of 100,
        // 20 * 15 - 100 leaves 200. The result may be negative, and then no wall group or turret
        // is built.
        budget_ = ToIntTruncated(std::sqrt(TerraForce::GetCP(force_, league)) * landPoints - flag.Person->CP());
    }

    BuildingFrontController* BossFortress::Create(EBuilding kind, int form, int force, Vector3 position, Object* root)
    {
        const auto building = MakeRef<Building>();
        building->Id = kind;
        building->Form = form;
        building->Up = force;
        ServerComponentsExt::SetPosition(*building, position, {});
        return TerraBuildingInitiator::CreateBuilding(building, EFraction::Boss, position, root);
    }

    void BossFortress::Build()
    {
        constexpr int flagWallPieces = 20, leastForceForEconomy = -2;

        // With a piece at 3 points, the flag gets its wall only when the budget is above 60.
        if (flagWallPieces * wallCp_ < budget_)
            TerraBuildingInitiator::InitWalls(EEnviroment::WallGroup_9_15_Flag, flag_, force_, EFraction::Boss, &root_);
        // This ends because each group built costs at least five pieces, and a piece price of zero
        // makes AddWalls return false.
        while (budget_ >= 1 && AddWalls())
        {
        }
        AddFreeTurrets();

        AddEconomy(EBuilding::BossEnergyCage);
        AddEconomy(Chance::Source().NextDouble() > 0.5 ? EBuilding::BossFirePlace : EBuilding::BossEntrance);
        // From -2 upwards the counts below can't be negative. Force -2 gives one generator and no
        // stand; force 4 gives 4 / 3 + 1 = 2 generators and 6 stands.
        if (force_ < leastForceForEconomy)
            return;
        AddEconomy(EBuilding::BossGenerator, force_ / 3 + 1);
        AddEconomy(EBuilding::BossCrystalStand, force_ + 2);
    }

    // One group with its turrets; the richer he is, the larger. False when there is no room or no money.
    bool BossFortress::AddWalls()
    {
        constexpr int groupSize = 3, leastShare = 4, mostShare = 9;

        auto& dice = Chance::Source();
        const auto cells = GlobalGridController::GetCellsForBuilding(centre_, DefenceRadius, groupSize);
        // Pieces he can afford, divided by a roll from 4 to 9, so that one group seldom takes
        // everything. A budget of 60 at 5 a piece is 12 pieces: a roll of 4 gives 3 and the group
        // of 11, 5 or 6 gives 2 and the group of 6, and 7 to 9 give 1 and the group of 5.
        const int wealth = wallCp_ > 0 ? budget_ / wallCp_ / dice.Next(leastShare, mostShare + 1) : 0;
        if (cells.empty() || wealth == 0)
            return false;
        const auto& kind = WallGroups[std::min(static_cast<size_t>(wealth), WallGroups.size()) - 1];
        const auto* group =
            TerraBuildingInitiator::InitWalls(kind.Id, dice.Pick(cells)->Center, force_, EFraction::Boss, &root_);
        budget_ -= kind.Pieces * wallCp_;
        for (const auto* place : group->GetComponentsBelow<TerraTag>())
        {
            AddTurret(place->GetTransform().Position());
            // The first turret is placed in any case. After that, the less is left, the likelier
            // it stops: with turrets at 20 and 15 left, rolls of 16 to 19 out of 0 to 19 end it.
            if (budget_ < dice.Next(turretCp_))
                break;
        }
        return true;
    }

    void BossFortress::AddFreeTurrets()
    {
        // Fetched once, so each used cell is taken out by hand. The loop thus ends even if turrets
        // cost nothing.
        auto cells = GlobalGridController::GetCellsForBuilding(centre_, DefenceRadius, 1);
        while (budget_ >= 1 && !cells.empty())
        {
            auto* cell = Chance::Source().Pick(cells);
            std::erase(cells, cell);
            AddTurret(cell->Center);
        }
    }

    void BossFortress::AddTurret(Vector3 position)
    {
        constexpr int lastForm = 2;

        // The best form he can afford: at 20 a turret, 45 left gives form 2, 30 gives 1, and 15 or
        // a debt gives 0. The charge below is the real points of the finished turret, so the
        // budget may fall below zero.
        const int form = turretCp_ > 0 ? std::clamp(budget_ / turretCp_, 0, lastForm) : 0;
        budget_ -= Create(EBuilding::BossTurret, form, force_, position, nullptr)->Person->CP();
    }

    bool BossFortress::AddEconomy(EBuilding kind)
    {
        const int size = BuildingTypeData::Type(kind)->Size;
        const auto cells = GlobalGridController::GetCellsForBuilding(centre_, EconomyRadius, size);
        if (cells.empty())
            return false;
        // Runs when the building dies, long after this call, so it holds the size by value. A
        // building of size 3 leaves 3 to 5 pieces.
        const auto scatterDebris = [size](Person& ruin, Person*)
        {
            constexpr int mostExtraPieces = 2;
            for (int left = size + Chance::Source().Next(mostExtraPieces + 1); left > 0; --left)
                TerraDataBehaviour::SpawnMusor(
                    ClientPositionExt::InsideUnitCircle(ruin.Position(), static_cast<float>(size / 2)));
        };
        Create(kind, 0, force_, Chance::Source().Pick(cells)->Center, nullptr)->Person->OnDie.Add(scatterDebris);
        return true;
    }

    void BossFortress::AddEconomy(EBuilding kind, int count)
    {
        // Stops at the first failure: if there is no room for one, there is none for the next of
        // the same size.
        while (count-- > 0 && AddEconomy(kind))
        {
        }
    }
}
