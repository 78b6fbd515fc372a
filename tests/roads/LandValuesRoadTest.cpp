/*
 * Builds a hero with money, allies, a drone and a few buildings, then checks in the running client
 * what those buildings and a chest give him. The arrangement has to come before PlayInWorld,
 * because the checks read the buildings it placed. Synergy is read first, then a silver chest is
 * created and clicked, and the rise in Lootboxes proves that it held something.
 */
#include "client/base/chests/BoxSilverController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/terra/buildings/Building.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class LandValuesRoadTest : public WorldRoad
        {
        };
    }

    // Capsules know their neighbours, and the chest of cleared land holds something.
    TEST_P(LandValuesRoadTest, WhatTheLandCountsIsSeen)
    {
        // Being constexpr, it can be read in the lambda below without a capture.
        constexpr int cell = 30;

        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                profile.Player->AddMoney(ECurrency::Gold, 100'000, ECurrencySource::None);
                map.Players.at(0)->Allies.Add(EMob::AllyStalker, 3);
                auto& drone = map.Players.at(0)->Drons.DronYellow();
                drone.Open = true;
                drone.Expa = 5000;
                AddBuilding(profile, EBuilding::TacticPlant, 6, 2);
                AddBuilding(profile, EBuilding::TacticRadar, cell, 0);
                AddBuilding(profile, EBuilding::EcoEmitter, 9, 3);
                AddBuilding(profile, EBuilding::ZTeleport, -4, 4);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto plant = PlayerModel::I->GetBuildings(EBuilding::TacticPlant).at(0);
                EXPECT_EQ(plant->GetSynergyAddition(), 1);
                EXPECT_EQ(plant->GetSynergyAlternative(), 1);
                EXPECT_NE(PlayerModel::I->GetBuildings(EBuilding::ZTeleport).at(0)->GetSynergyAddition(), 0);
                // Read before the click, since the wait below compares with it: from 2 boxes it
                // ends at 3 or more.
                const int boxes = PlayerModel::I->Player->Lootboxes;
                TerraDataBehaviour::CreateBoxSilver(Home() + Vector3{-2, 0, -5}, EEnviroment::BoxSilver, 0, EMob::No);
                player.Wait(2);
                // The chest is taken as the first in the list, which holds only while no other was
                // listed before it.
                BoxSilverController::Boxes.at(0)->OnClick();
                player.Await("its prizes", [&] { return PlayerModel::I->Player->Lootboxes > boxes; });
                player.Look("SilverChest", 2);
                UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopFastResources);
                player.Look("Stocks", 2);
            }));
    }

    WALK(LandValuesRoadTest, Once)
}
