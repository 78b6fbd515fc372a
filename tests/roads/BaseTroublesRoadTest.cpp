// What goes wrong while somebody builds: he lacks the price, taps twice, or the connection breaks. Nothing is paid for
// nothing, and he always finds back to the world.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/BuildingType.h"
#include "roads/BaseRoad.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class BaseTroublesRoadTest : public WorldRoad
        {
        protected:
            // Stores a hero with exactly this much gold, whatever he had: from 300,
            // MakeBuilder(50000) adds 49700 and MakeBuilder(0) adds -300. The roads about lacking
            // gold rest on that zero.
            void MakeBuilder(int gold)
            {
                MakeHero(
                    [gold](Trelvane::Server::Profile& profile)
                    {
                        auto& player = *profile.Player;
                        AddDrones(profile);
                        player.AddMoney(ECurrency::Gold, gold - player.Currencies.Gold, ECurrencySource::None);
                        player.Bonuses.Add(EBonus::ZHealer, 2);
                        auto& holding = profile.Map->EditHolding();
                        holding.Drons.DronYellow().Open = true;
                        holding.Slots.Slots.front()->Delivery = 2;
                        holding.Dayliks->QuestPersons.clear();
                        for (const auto& column : profile.Map->Edit().Map.Maps)
                            for (const auto& cell : column)
                                cell->TV = 0;
                    });
            }

            // The server goes with what it was just asked, and comes back.
            void LoseServer(ScriptedPlayer& player, const std::function<void()>& ask)
            {
                // The server is held before the request and stopped after it, so the request goes
                // out but the client gets no answer in between. With an empty ask this is a plain
                // loss of connection.
                Server.Hold(true);
                ask();
                player.Wait(0.5F);
                Server.Stop();
                player.AwaitServer([&] { return player.Sees(LocalText::Get("NoConnection")); });
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                player.AwaitGone(LocalText::Get("NoConnection"));
                // Gives the connecting sign time to come up. Without the pause the next line could
                // find it absent before it was ever shown, and the road would go on with the old
                // state.
                player.Wait(2);
                player.AwaitGone(LocalText::Get("Connecting")); // until then he sees what was before
            }
        };

        // Shares the helpers above, but is a class of its own so that WALK can run it Once where
        // the others go Twice.
        class BuildersPlaceRoadTest : public BaseTroublesRoadTest // without a picture
        {
        };
    }

    TEST_P(BaseTroublesRoadTest, APanelOverAShopLeavesNoWindowBehind)
    {
        MakeBuilder(50000);
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                // The second shop is opened without closing the first, so there are two pages to
                // get rid of when the placing begins. A page left behind would cover the menu,
                // which is checked at the end.
                Open(player, ESubScreen::ShopGems);
                Open(player, ESubScreen::ShopFastBonuses);
                player.Look("Bonuses");
                player.Tap("#ZHealer/Use");
                player.Look("Placing");
                LoseServer(player, [] {});
                player.Look("Again");
                player.TapTwice("#BuildButtons/Land");
                // Any number above none will do, as the double tap may land one healer or two.
                player.Await("the healer", [] { return Count(EBuilding::ZHealer) > 0; });
                player.Wait(1);
                player.Look("Healer");
                // The placing may go on after the landing or be over already; only in the first
                // case is there something to drop.
                if (player.CanTap("#BuildButtons/Drop"))
                    player.Tap("#BuildButtons/Drop");
                player.Await("#OpenMenu");
                player.Wait(1);
                // To be seen is not enough for the menu: it must also take a tap, which it can't
                // while something lies over it.
                EXPECT_TRUE(player.CanTap("#OpenMenu"));
                player.Look("World");
            }));
    }

    TEST_P(BuildersPlaceRoadTest, TheHeroIsBackWhereverTheBuilderLeaves)
    {
        MakeBuilder(50000);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                Open(player, ESubScreen::ShopDefence); // here the grid takes his place
                player.Await("the grid", [] { return !HeroUnit().IsActive(); });
                // He changes to another page before he closes the window, so the hero must come
                // back although the page that hid him is no longer the open one.
                Open(player, ESubScreen::ShopCapsules);
                player.Tap("#CloseWindow");
                player.Await("the hero", [] { return HeroUnit().IsActive(); });
            }));
    }

    TEST_P(BuildersPlaceRoadTest, WhoStandsWhereHeBuildsIsNotShutIn)
    {
        MakeBuilder(50000);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Begins the placing directly, without a shop. The two seconds let the dummy find
                // its place before that is read.
                CapsuleManager::I->SetNewCapsule(EBuilding::DTurret);
                player.Wait(2);
                // Kept as a value, since the dummy need not outlive the landing while the distance
                // is measured after it.
                const auto place = CapsuleManager::I->Dummy()->Position();
                PutHero(player, place);
                player.Tap("#Land");
                player.Await("the turret", [] { return Count(EBuilding::DTurret) == 1; });
                EXPECT_GT(Vector3::Distance(Hero(), place), 1.5F) << "beyond the corner of its cell";
            }));
    }

    TEST_P(BaseTroublesRoadTest, WhatTheServerNeverHeardIsNotPaid)
    {
        MakeBuilder(50000);
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                const auto currency = BuildingTypeData::Type(EBuilding::DTurret)->Currency;
                const int drones = Money(currency);
                const int price = BuildingTypeData::Type(EBuilding::DTurret)->GetBuildCost(0).Ammount;
                Open(player, ESubScreen::ShopDefence);
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Wait(1);
                // The tap on the build button is the request that gets lost; its outcome is open
                // until the server is back.
                LoseServer(player, [&] { player.Tap(LocalText::Get("BaseBuild")); });
                player.Look("NotBuilt");
                const auto built = Count(EBuilding::DTurret); // he may just have heard it
                // Both outcomes are right as long as price and turret go together. With 10 drones
                // and a price of 3, there must be 10 left if no turret stands and 7 if one does.
                EXPECT_EQ(Money(currency), drones - static_cast<int>(built) * price);
                player.Tap(LocalText::Get("BaseBuild"));
                player.Await("the turret",
                             [&] { return Count(EBuilding::DTurret) > built; }); // the first may come now, too
                UIPlayController::I->CloseCurrentUI();
                player.Wait(1);

                const int gold = Money(ECurrency::Gold);
                const auto isOrdered = [] { return PlayerModel::I->TerraPlayer->Slots.Slots.front()->HasOrder(); };
                Open(player, ESubScreen::ShopDrones);
                player.Tap("#Form");
                player.Tap("#More");
                LoseServer(player, [&] { player.Tap("#Buy"); });
                player.Look("NotOrdered");
                // Paid and ordered must be true together or false together. Gold gone without an
                // order fails, and so does an order without a price.
                EXPECT_EQ(Money(ECurrency::Gold) < gold, isOrdered());
                // If the lost request did get through, the order is there already and must not be
                // placed again; otherwise the page is opened afresh, as it was left behind with
                // the old connection.
                if (!isOrdered())
                {
                    Open(player, ESubScreen::ShopDrones);
                    player.Tap("#Form");
                    player.Tap("#More");
                    player.TapTwice("#Buy");
                    player.Await("the order", isOrdered);
                }
                player.Look("Ordered");
            }));
    }

    // The server went when it had stored what it was asked for, and before it could say so.
    TEST_P(BuildersPlaceRoadTest, WhatWasDoneUnheardIsSeenAfterIt)
    {
        MakeBuilder(50000);
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                // Each building stands for one difference to be settled later: the turret is
                // destroyed in the store, the station finished there, the forge finished only on
                // the client, and the EcoConcentrator switched off only on the client.
                AddBuilding(profile, EBuilding::DTurret, 8, 0);
                auto& rising = AddBuilding(profile, EBuilding::DStation, 8, -8);
                rising.State = EBuildingState::Build;
                // An hour is longer than the road lasts, so if the station is finished later, it
                // is because the store says so and not because its time ran out.
                rising.T = Times::After(Times::Hour);
                auto& forge = AddBuilding(profile, EBuilding::SKuznica, -8, -8);
                forge.State = EBuildingState::Build;
                forge.HP = 0.9F;
                AddBuilding(profile, EBuilding::EcoConcentrator, -8, 8);
                auto& map = profile.Map->Edit();
                // The boss gets the field next to the hero's own, so that freeing his and
                // capturing the hero's are two separate changes.
                map.SetBoss(EMob::BossPirat, MapPos(Field(map).X, Field(map).Y + 1));
            });
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                // Taken before the server goes and still used after it returns. The checks at the
                // end thus also ask that the client updates its buildings in place and doesn't
                // swap them for new objects.
                const auto station = PlayerModel::I->GetBuildings(EBuilding::DStation).front();
                ASSERT_TRUE(station->IsBuild());
                ASSERT_EQ(Count(EBuilding::DTurret), 1);
                ASSERT_FALSE(Field().Data->ITC);
                ASSERT_EQ(GlobalMapGenerator2::Model->Bosses.size(), 1U);
                const auto forge = PlayerModel::I->GetBuildings(EBuilding::SKuznica).front();
                const auto eaten = PlayerModel::I->GetBuildings(EBuilding::EcoConcentrator).front();
                eaten->State = EBuildingState::Off; // by nanites, which the server doesn't know
                // While the server is down both sides move on: the client finishes the forge, and
                // the stored profile is changed by the Arrange below. They differ in both
                // directions when it starts again.
                Server.Kill();
                // Ends only when the forge is at full health, so each call must add some; from 0.9
                // little is lacking.
                while (!forge->IsMaxHP())
                    BuildingExt::GetView(*forge)->OnBringCollection();
                Arrange(
                    [](Trelvane::Server::Profile& profile)
                    {
                        auto& map = profile.Map->Edit();
                        map.Buildings.Destroy(map.Buildings.GetBuildings(EBuilding::DTurret).front());
                        map.Buildings.GetBuildings(EBuilding::DStation).front()->State = EBuildingState::Normal;
                        AddBuilding(profile, EBuilding::DLaser, 8, 6);
                        // The boss's land is found through the list of bosses, so it has to be
                        // freed before that list is cleared.
                        map.FreeTerra(map.Map.GetTerras(map.Bosses.front()->GetIdOwner()).front());
                        map.Bosses.clear();
                        map.CaptureTerra(map.Map.GetTerra(Field(map)), *map.Players.front(), *profile.Player);
                    });
                player.Await(LocalText::Get("NoConnection"));
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                // The laser exists only in the changed profile, so its coming shows that the new
                // state has arrived. The checks after it can therefore do without waits.
                player.Await("the laser", [] { return Count(EBuilding::DLaser) == 1; });
                EXPECT_EQ(Count(EBuilding::DTurret), 0);
                EXPECT_FALSE(station->IsBuild());
                EXPECT_TRUE(Field().Data->ITC);
                EXPECT_TRUE(GlobalMapGenerator2::Model->Bosses.empty());
                // The store still has the forge under construction at 0.9, as the Arrange above
                // doesn't touch it. What the client did alone must reach the end all the same,
                // which may take longer than the laser.
                player.Await("the forge", [&] { return !forge->IsBuild(); });
                EXPECT_EQ(eaten->State, EBuildingState::Off);
                player.Look("Heard", 3);
            }));
    }

    TEST_P(BaseTroublesRoadTest, WhoHasNoGoldIsToldWhereItComesFrom)
    {
        MakeBuilder(0);
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                auto& all = profile.Map->EditBuildings().Buildings;
                // A copy of the first building, moved 8 along X and damaged, so that there is
                // something to mend and nothing to pay with.
                auto turret = MakeRef<Building>(*all.front());
                turret->Id = EBuilding::DTurret;
                turret->X += 8;
                turret->HP = 0.3F;
                turret->State = EBuildingState::Normal;
                all.push_back(turret);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto turret = PlayerModel::I->GetBuildings(EBuilding::DTurret).front();
                // Takes the picture of the shortage and closes it. A shortage that never came up
                // would leave nothing to close here.
                const auto goBack = [&](const std::string& picture)
                {
                    player.Look(picture);
                    player.Tap("#CloseShortage");
                    player.Wait(1);
                };
                Open(player, ESubScreen::ShopDefence);
                player.Tap(LocalText::Get("BaseRepair"));
                TapWorld(player, BuildingExt::GetView(*turret)->GetObject());
                goBack("Repair");
                // Without gold the tap must not have mended anything, not even for the moment.
                EXPECT_FALSE(turret->IsMaxHP());
                UIPlayController::I->CloseCurrentUI();
                player.Wait(1);

                Open(player, ESubScreen::ShopDrones);
                player.Tap("#Form");
                player.Look("Drones");
                UIPlayController::I->CloseCurrentUI();
                player.Wait(1);

                auto& field = Field();
                // The field is set to have no mobs and the hero put at its centre before the check
                // for capture, which is called by hand here in place of a battle.
                field.State = ETerraParams::NoMobs;
                PutHero(player, FieldCentre());
                field.CheckTerraForCapturedAfterBattle();
                player.Wait(1);
                const auto places = field.FlagPositions();
                // Guards the two calls of front() below.
                ASSERT_FALSE(places.empty());
                // Close to the flag but not on it: 3 along both axes is about 4.2 away, so the tap
                // at the centre meets the flag's place and not the hero.
                PutHero(player, places.front()->Center + Vector3{3, 0, 3});
                TapWorld(player, places.front()->Center);
                player.Look("Flags");
                // The purchase is tried only if the button can be tapped. Either way the field
                // must not be his at the end, as he has no gold.
                if (player.CanTap("#FlagBuy/Buy"))
                    player.Tap("#FlagBuy/Buy");
                player.Look("Flag");
                EXPECT_FALSE(field.Data->ITC);
            }));
    }

    WALK(BaseTroublesRoadTest, Twice)
    WALK(BuildersPlaceRoadTest, Once)
}
