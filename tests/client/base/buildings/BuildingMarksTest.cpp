/*
 * Checks that marking a turret for repair and unmarking it gives back the materials it wore just
 * before, be they its own or the black ones it wears under nanites. The same select-and-unselect
 * step runs in both states, and then the swarm is destroyed and the first materials have to
 * return.
 */
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/Arena.h"
#include "client/terrain/triggers/TerraNanits.h"
#include "client/toolkit/looks/Materials.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "platform/scenes/Resources.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    struct BuildingMarksTest : Arena
    {
    };

    TEST_F(BuildingMarksTest, WhatNanitesHaveStoppedIsBlackAgainAfterTheRepairs)
    {
        auto& turret = Put(EFraction::Player, {}, Shooter(), EPersonRace::Turret);
        auto& body = turret.GetObject().AddComponent<MeshRenderer>();
        body.Mesh = Resources::Load<Mesh>("Meshes/Box");
        auto& view = turret.GetObject().AddComponent<BuildingFrontController>();
        view.Person = &turret;
        view.Building = MakeRef<Building>();
        view.Building->Id = EBuilding::DLaser;
        // Taken before the first Select, so that it holds the look that no mark has touched yet.
        const auto own = body.Materials;
        const auto repair = [&]
        {
            view.Select(Materials::I->BuildRepair, ButtonControllerE::Build);
            view.UnSelect();
            return body.Materials;
        };
        EXPECT_EQ(repair(), own);

        auto& swarm = view.GetObject().AddComponent<TerraNanits>();
        swarm.Trigger = MakeRef<TerraTrigger>();
        swarm.Trigger->Stage = ETriggerStage::Danger;
        // Materials read before the building is Off could still be its own, and the comparisons
        // with black would then mean nothing.
        ASSERT_TRUE(WaitUntil([&] { return view.Building->State == EBuildingState::Off; }));
        const auto black = body.Materials;
        EXPECT_NE(black, own);
        EXPECT_EQ(repair(), black);
        swarm.Destroy();
        // The swarm's end needs time to reach the view before the materials are compared.
        Wait(1);
        EXPECT_EQ(body.Materials, own);
    }
}
