// A player builds his base up.

#include "roads/BaseRoad.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/GostWalls.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class BaseRoadTest : public WorldRoad
        {
        protected:
            // Stores a hero who can pay for what these roads build and order. Call it before
            // PlayInWorld; roads that need more add it with Arrange in between.
            void MakeRichHero()
            {
                MakeHero(
                    [](Trelvane::Server::Profile& profile)
                    {
                        AddDrones(profile);
                        profile.Player->Bonuses.Add(EBonus::UskorBuild, 1);
                        auto& holding = profile.Map->EditHolding();
                        holding.Drons.DronYellow().Open = true;
                        // The front slot is the one the road over drones and allies watches with
                        // HasOrder.
                        holding.Slots.Slots.front()->Delivery = 2;
                        holding.Dayliks->QuestPersons.clear(); // their offers would hang over the capsule
                        for (const auto& column : profile.Map->Edit().Map.Maps)
                            for (const auto& cell : column)
                                cell->TV = 0; // no enemies
                        // Comes on top of what the hero already has, so the roads compare with a
                        // balance read beforehand, not with a fixed sum.
                        profile.Player->AddMoney(ECurrency::Gold, 50000, ECurrencySource::None);
                        profile.Player->AddMoney(ECurrency::Crystal, 500, ECurrencySource::None);
                    });
            }
        };
    }

    TEST_P(BaseRoadTest, ATurretIsBuiltAndMendedInTheNextRun)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                TapWorld(player, BuildingExt::GetView(*PlayerModel::I->Landing())->GetObject());
                player.Look("CapsulePanel");
                player.Tap("#Options");
                player.Look("Research");
                player.Tap("#Start");
                // Waits for the model and not for the page, so the road goes on only when the
                // client holds the research as begun.
                player.Await("the research", [] { return Construction::IsResearching(*PlayerModel::I->TerraPlayer); });

                Open(player, ESubScreen::ShopCapsules);
                player.Look("Capsules");
                Open(player, ESubScreen::ShopDefence);
                player.Look("Kinds");
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Look("Ghost");
                // The currency comes from the turret's own type data, so the check still fits if
                // the turret is one day paid in another.
                const int drones = PlayerModel::I->GetMoney(BuildingTypeData::Type(EBuilding::DTurret)->Currency);
                player.Tap(LocalText::Get("BaseBuild"));
                // Counts on a hero who starts without any DTurret; one given to him in
                // MakeRichHero would break this and the count in the second run.
                player.Await("the turret", [] { return Count(EBuilding::DTurret) == 1; });
                player.Look("Built", 6);
                // Only a fall is asked for, not the price itself, so a new price doesn't break the
                // road.
                EXPECT_LT(PlayerModel::I->GetMoney(BuildingTypeData::Type(EBuilding::DTurret)->Currency), drones);
                player.Tap(LocalText::Get("BaseForms"));
                player.Look("Forms");
            }));
        // Between the two runs the stored profile is changed: the turret from the first run is
        // made finished and damaged. The second run has to find it there, which also shows that it
        // was stored.
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                for (const auto& building : profile.Map->EditBuildings().Buildings)
                    if (building->Id == EBuilding::DTurret)
                        std::tie(building->State, building->HP) = std::tuple(EBuildingState::Normal, 0.3F);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Guards the front() below, which may not be called on an empty list. A failed
                // ASSERT leaves only this lambda, not the whole test.
                ASSERT_EQ(Count(EBuilding::DTurret), 1U);
                const auto turret = PlayerModel::I->GetBuildings(EBuilding::DTurret).front();
                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                Open(player, ESubScreen::ShopDefence);
                // The tool is picked first and the building tapped after it; that second tap is
                // what mends the turret.
                player.Tap(LocalText::Get("BaseRepair"));
                TapWorld(player, BuildingExt::GetView(*turret)->GetObject());
                player.Look("Mended");
                EXPECT_TRUE(turret->IsMaxHP());
                EXPECT_LT(PlayerModel::I->GetMoney(ECurrency::Gold), gold);
            }));
    }

    TEST_P(BaseRoadTest, AWallIsDrawnAndATurretUpgraded)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto& model = PlayerModel::I;
                Open(player, ESubScreen::ShopDefence);
                player.Tap("#Guns1");
                player.Tap("#SecondVariant");
                player.Wait(0.5F);
                // Reckoned from the dummy, so it is read only after a variant was picked. With the
                // dummy at x = 10 the wall begins at 14, and the second tap, two further on, falls
                // at 16.
                const auto post = CapsuleManager::I->Dummy()->Position() + Platform::Vector3{4, 0, 0};
                TapWorld(player, post); // a free place, where he does not go
                // The first tap must have planned one piece of wall and must not have sent the
                // hero walking; a tap on free ground could be taken for either.
                EXPECT_EQ(GostWalls::GetWallsCount(), 1);
                EXPECT_EQ(PlayerLinks::PlayerOriginal->MoveState, EMoveState::No);
                TapWorld(player, post + Platform::Vector3{2, 0, 0});
                player.Look("WallPlanned");
                player.Tap(LocalText::Get("BaseBuild"));
                // One piece is enough to go on. A wall may consist of several, and their number is
                // not what this road checks.
                player.Await("the wall", [] { return Count(EBuilding::DTurretB) > 0; });
                player.Look("Wall", 3);

                player.Tap("#FirstVariant");
                player.Tap(LocalText::Get("BaseTurn"));
                player.Tap(LocalText::Get("BaseBuild"));
                player.Await("the turret", [] { return Count(EBuilding::DTurret) == 1; });
                player.Tap(LocalText::Get("BaseCancel"));
                const auto turret = model->GetBuildings(EBuilding::DTurret).front();
                // The command goes straight through the game client and not through a button. The
                // wait after it watches the same turret object, and the upgrade is tried only once
                // its construction is over.
                ServerController::Game->SendBuildingComand(turret, EBuildingComand::Speedup);
                player.Await("the end of its construction", [&] { return !turret->IsBuild(); });

                auto& view = *BuildingExt::GetView(*turret);
                // Read after the speeding up, so that nothing spent on that can pass for the price
                // of the upgrade.
                const int gold = model->GetMoney(ECurrency::Gold);
                player.Tap(LocalText::Get("BaseUpgrade"));
                player.Wait(1);
                TapWorld(player, view.GetObject());
                player.Await("its price", [&] { return model->GetMoney(ECurrency::Gold) < gold; });
            }));
    }

    TEST_P(BaseRoadTest, AWallOfTheQuickBarLeadsBackIntoTheWorld)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                Open(player, ESubScreen::OuterRestore);
                player.Tap("#DTurretB");
                player.Tap("#Land");
                player.Await("the wall", [] { return Count(EBuilding::DTurretB) == 1; });
                player.Await("#OpenMenu");
                // With the menu back nothing may be left in hand: a dummy still there would mean
                // that the placing goes on in the world.
                EXPECT_FALSE(CapsuleManager::I->Dummy());
            }));
    }

    TEST_P(BaseRoadTest, SignsComeBackWithTheWorld)
    {
        MakeRichHero();
        // Damages the landing building, whose view is the capsule that must bear a sign in the run
        // below.
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                for (const auto& building : profile.Map->EditBuildings().Buildings)
                    if (building->IsLanding())
                        building->HP = 0.3F;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& capsule = *BuildingExt::GetView(*PlayerModel::I->Landing());
                auto& citizens = *SimulyantsSystem::I;
                // Asks for the citizen with a question, who bears the second sign. The ASSERT
                // after the search has to stay before the lambda, which dereferences the iterator.
                citizens.ShowDialogOpros();
                const auto asker =
                    std::ranges::find_if(citizens.Simulyants, [](const auto& one) { return one->IsEvent(); });
                ASSERT_NE(asker, citizens.Simulyants.end());
                // True only when the capsule and the citizen both have their signs. It keeps the
                // address of the citizen's transform and not the iterator, and looks UIImages up
                // anew at each call.
                const auto areThere = [&capsule, sign = &(*asker)->GetTransform()]
                {
                    const auto& floats = *UIImages::I;
                    return floats.GetFloatImage(capsule) && FloatRegistry::Find(floats.Images, *sign);
                };
                player.Await("the signs", areThere);
                Open(player, ESubScreen::ShopDefence);
                // Checked without a wait, as Open has already given the page its second. It passes
                // as soon as one of the two signs is gone, while the waits around it need both.
                EXPECT_FALSE(areThere());
                UIPlayController::I->CloseCurrentUI();
                player.Await("the signs after a window", areThere);

                UIImages::CloseAll(true); // as he goes below the ground
                PlayerLinks::SetPlace(EHeroPlace::Podval);
                player.Await("the signs above the ground", areThere);
            }));
    }

    TEST_P(BaseRoadTest, DronesAndAlliesAreOrderedAndFetched)
    {
        MakeRichHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Orders two and hastens them. "#Form" only chooses, and each "#More" adds one:
                // from 5 drones, two taps lead to 7. The number of taps and the 2 in the last wait
                // must be changed together.
                const auto order = [&](const std::string& picture, const std::function<int()>& count)
                {
                    const int before = count();
                    player.Tap("#Form");
                    player.Tap("#More");
                    player.Tap("#More");
                    player.Look(picture);
                    player.Tap("#Buy");
                    // The order has to be in the slot before it can be hastened, so the road waits
                    // for it here.
                    player.Await("the order",
                                 [] { return PlayerModel::I->TerraPlayer->Slots.Slots.front()->HasOrder(); });
                    // One name gives two pictures: "Drone" before the purchase and "DroneOrdered"
                    // after it.
                    player.Look(picture + "Ordered");
                    player.Tap("#Hasten");
                    player.Await("the delivery", [&] { return count() == before + 2; });
                };
                auto& holding = *PlayerModel::I->TerraPlayer;
                Open(player, ESubScreen::ShopDrones);
                player.Look("Drones");
                order("Drone", [] { return PlayerModel::I->GetMoney(ECurrency::DronYellow); });

                Open(player, ESubScreen::ShopAllies);
                player.Look("Allies");
                player.Tap(LocalText::Get("BaseAllKinds"));
                player.Look("AllyKinds");
                player.Tap("#Train");
                player.Wait(0.5F);
                // Counted after "#Train" and its pause, so that whatever the training changes is
                // not taken for the delivery. One "#More" is tapped here, hence one ally more.
                const int allies = holding.Allies.CountAll();
                player.Tap("#Form");
                player.Tap("#More");
                player.Look("Ally");
                player.Tap("#Buy");
                player.Tap("#Hasten");
                player.Await("the ally", [&] { return holding.Allies.CountAll() == allies + 1; });

                // From here to the end the pages are only opened, tapped and pictured; no value of
                // the model is compared.
                Open(player, ESubScreen::ShopCollections);
                player.Tap("#Level2");
                player.Look("Collections");
                player.Tap("#Cell1");
                player.Look("Melt");
                Open(player, ESubScreen::ShopElements);
                player.Look("Elements");
                player.Tap("#MetallBlue");
                player.Look("Element");
                Open(player, ESubScreen::ShopUnlock);
                player.Look("Unlocks");
                player.Tap("#Allies");
                player.Look("UnlockAllies");
                UIPlayController::I->CloseCurrentUI();
                Open(player, ESubScreen::ShopFastResources);
                player.Look("Resources");
            }));
    }

    TEST_P(BaseRoadTest, MaterialsAreMeltedIntoADroneAndIntoEachOther)
    {
        MakeRichHero();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                // Gives twenty of each material needed, first for the drone and then for
                // T2Altheorum. A material on both lists is added twice, which does no harm, as
                // only the results are checked.
                for (const auto& need : PlayerCollectionTypes::DronNeeds(1))
                    profile.Player->Collections.AddCollection(need.Id, 20, true);
                for (const auto& need : PlayerCollectionTypes::Type(ECollection::T2Altheorum).Needs())
                    profile.Player->Collections.AddCollection(need.Id, 20, true);
                // Get may find no entry for this drone, and then there is nothing to set. The form
                // is set in two places: here among the player's unlocked drones, and below on the
                // holding's own drone.
                if (auto* unlocked = profile.Player->Unlock.Drons.Get(ECurrency::DronYellow))
                    unlocked->Form = 1;
                auto& holding = profile.Map->EditHolding();
                holding.Drons.DronYellow().Form = 1;
                holding.Slots.Slots.front()->Melt = 2;
                auto& buildings = profile.Map->EditBuildings().Buildings;
                const auto home = buildings.front();
                // Puts one workshop on each side of the first building. The exchange hands out the
                // old value and stores 10, so SFabrika gets X - 10 and SKuznica X + 10. A third
                // kind in the list would land on the second one.
                for (int place = -10; const auto workshop : {EBuilding::SFabrika, EBuilding::SKuznica})
                {
                    // Begins as a copy of the first building, so the fields not set below are
                    // those of a building that already stands on this map.
                    auto building = MakeRef<Building>(*home);
                    building->Id = workshop;
                    building->X += std::exchange(place, 10);
                    building->State = EBuildingState::Normal;
                    building->HP = Building::MaxHP;
                    buildings.push_back(building);
                }
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto& drone = PlayerModel::I->TerraPlayer->Drons.DronYellow();
                Open(player, ESubScreen::ShopDrones);
                player.Tap("#Form");
                player.Look("DroneToMelt");
                player.Tap("#Melt");
                player.Look("DroneMelts", 0.2F);
                // The drone's gain is awaited before "#Hasten" is tapped, and only then the end of
                // the melting. The material below needs melting too, so the furnace must be at
                // rest first.
                player.Await("the stronger drone", [&] { return drone.Melt == 1; });
                player.Tap("#Hasten");
                player.Await("the furnace's rest", [] { return !PlayerModel::I->TerraPlayer->Slots.IsMelting(); });
                player.Look("DroneMelted", 2);

                Open(player, ESubScreen::ShopCollections);
                player.Tap("#Level2");
                player.Tap("#Cell1");
                player.Look("ToAssemble");
                player.Tap("#Melt");
                player.Look("Assembling", 0.2F);
                player.Tap("#Hasten");
                player.Await("the material",
                             []
                             {
                                 const auto& held = PlayerModel::I->Player->Collections;
                                 // Exactly one, which holds because the profile above adds only
                                 // what T2Altheorum is made of and the hero begins with none of
                                 // it.
                                 return held.GetCollectionCount(ECollection::T2Altheorum) == 1;
                             });
            }));
    }

    WALK(BaseRoadTest, Once)
}
