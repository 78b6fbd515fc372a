/*
 * Checks what a building does to a land when it lands, and which sign it carries when it is put
 * there. Each test clones the base scene before it turns to CapsuleManager::I. The first two hang
 * triggers on objects, wait, land a building and wait again before looking at what is left. A Link
 * tests false once its object is destroyed, which is how they tell what has gone.
 */
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/Arena.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraGold.h"
#include "client/terrain/triggers/TerraNanits.h"
#include "client/terrain/triggers/TerraParasit.h"
#include "client/terrain/triggers/TerraPlant.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    struct CapsuleLandingTest : Arena
    {
    };

    // What is stored for the land names its blocks by their numbers.
    TEST_F(CapsuleLandingTest, APlateEndsWhatLivesThereButNoTurretAndNoBlockOfTheLand)
    {
        Clone(Templates::Find("Prefabs/Scene/Base"));
        auto& terra = Object::Create();
        terra.AddComponent<TerraDataBehaviour>();
        auto& pool = Object::Create("pool", &terra);
        // The second child of the land, after the pool, so its sibling index is 1.
        const auto& rock = Object::Create("rock", &terra);
        // A Link and not a reference, because the object is expected to be gone when it is looked
        // at again.
        const Link<Object> nugget = &Object::Create("nugget");
        const Link<Person> turret = &Put(EFraction::Player, {}, Shooter(), EPersonRace::Turret);
        auto& view = turret->GetObject().AddComponent<BuildingFrontController>();
        view.Person = turret;
        view.Building = MakeRef<Building>();
        pool.AddComponent<TerraParasit>().Trigger = MakeRef<TerraTrigger>();
        nugget->AddComponent<TerraGold>().Trigger = MakeRef<TerraTrigger>();
        turret->GetObject().AddComponent<TerraNanits>().Trigger = MakeRef<TerraTrigger>();
        Wait(1);
        // One trigger sits on a block of the land, one on a loose object and one on a turret. All
        // three have to be registered first, or the empty list after the landing would prove
        // nothing.
        ASSERT_EQ(TerraTriggerController::Triggers.size(), 3U);

        const auto plate = MakeRef<Building>();
        plate->Id = EBuilding::ZPlate;
        CapsuleManager::I->LandWall(plate, false);
        Wait(1);
        EXPECT_TRUE(TerraTriggerController::Triggers.empty());
        // Only the loose nugget goes together with its trigger; the turret loses the nanites and
        // stays.
        EXPECT_FALSE(nugget);
        EXPECT_TRUE(turret);
        // Shows that the pool is still there, though its parasite has ended: without it the rock
        // would move up to index 0.
        EXPECT_EQ(rock.SiblingIndex(), 1);
    }

    // The server strikes them off, whatever lands there.
    TEST_F(CapsuleLandingTest, NoPlantStandsInTheCargoShip)
    {
        Clone(Templates::Find("Prefabs/Scene/Base"));
        PlayerModel::I->TerraPlayer = MakeRef<TerraPlayer>();
        const Link<Object> plant = &Object::Create("plant");
        plant->AddComponent<TerraPlant>().Trigger =
            MakeRef<TerraTrigger>(TerraTrigger{.Type = ETerraTrigger::Plant, .Stage = ETriggerStage::Off});
        Wait(1);
        // The plant must outlive the first wait, or its absence later could not be put down to the
        // ship.
        ASSERT_TRUE(plant);

        const auto ship = MakeRef<Building>();
        ship->Id = EBuilding::TransportShip;
        CapsuleManager::I->InstantiateBuilding(ship, true);
        Wait(1);
        EXPECT_FALSE(plant);
    }

    TEST_F(CapsuleLandingTest, WhatNeedsRepairHasItsSignWhenTheLandIsEntered)
    {
        Clone(Templates::Find("Prefabs/Scene/Base"));
        PlayerModel::I->TerraPlayer = MakeRef<TerraPlayer>();
        // Builds a new turret for each case, so the sign has to come from InstantiateBuilding
        // itself and not from a later change of health.
        const auto isMarked = [](float health, EBuildingState state)
        {
            const auto turret = MakeRef<Building>();
            turret->Id = EBuilding::DTurret;
            turret->HP = health;
            turret->State = state;
            return CapsuleManager::I->InstantiateBuilding(turret, false)->HasPick(EPicType::Repair);
        };
        // 0.4 and 0.6 lie on either side of the limit for the sign. The third case keeps 0.4 and
        // changes only the state, so there it is the state that keeps the sign away.
        EXPECT_TRUE(isMarked(0.4F, EBuildingState::Normal));
        EXPECT_FALSE(isMarked(0.6F, EBuildingState::Normal));
        EXPECT_FALSE(isMarked(0.4F, EBuildingState::Build)); // it rises
    }
}
