// What the land does by itself: it falls, hides what is above the hero, and warns of the neighbours.

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/chests/BoxSilverController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawnCircle.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/NavMeshDynamicUpdate.h"
#include "client/terrain/props/TimeSphere.h"
#include "client/terrain/terra/TerraApostateController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraCrystall.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/terrain/view/LevelCelling.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/abilities/ActionsPanelController.h"
#include "client/ui/abilities/UseAbilityController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/ETerraObject.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextResource.h"
#include "platform/physics/RigidBody.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Adds nothing to WorldRoad. It gives the walks below a suite name of their own.
        class LandWaysRoadTest : public WorldRoad
        {
        };
    }

    // Follows one terra from the strike to its removal. The cast only starts the end: the terra
    // must outlive a stay on the inner screen, and goes after the return to the outer one,
    // together with the chest that was set on it.
    TEST_P(LandWaysRoadTest, ATerraFallsWithAllThatStandsOnIt)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                AddBuilding(profile, EBuilding::TacticHarvester, -6, 6).SetSynergyAlternative(1);
                AddBuilding(profile, EBuilding::EcoEmitter, -6, 10); // without it he would only harvest
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PlayerOptionsExt::SetTerraBorders(true); // there the strike is offered
                PutHero(player, Home() + Vector3{12.5F, 0, 0});
                auto& map = *GlobalMapGenerator2::I;
                // Held through a Link because the terra is destroyed during the walk: the Link
                // then tests as false, and that is how the wait for its end notices it.
                const Link<TerraDataBehaviour> field = &Field();
                // Read while the terra still stands. The lookup at the end needs X and Y when the
                // object can no longer be asked.
                const auto cell = field->Data->GetPosition();
                // The harvester strikes over the border before which he stands.
                player.Await("his strike",
                             [] { return ActionsPanelController::I->GetAbilityButton(EUseAbility::Nuclear); });
                player.Look("Border");
                EXPECT_TRUE(ActionsPanelController::I->CastAbility(EUseAbility::Nuclear));
                player.Look("Strike");
                player.Look("Shaking", 20);
                player.Wait(60);
                player.Look("Dissolved", 10);
                // Its time runs out while he looks elsewhere. It falls when he is back, and leaves nothing in the air.
                TerraDataBehaviour::CreateBoxSilver(field->GetTransform().Position(), EEnviroment::BoxSilver, 1,
                                                    EMob::No);
                // The chest just created is taken from the back of the list, so nothing may add
                // another between the two steps.
                const Link chest = BoxSilverController::Boxes.back();
                UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerOutfit, false);
                player.Wait(60);
                // After a wait of 60 on the inner screen both must still be there. This separates
                // time running out from the fall itself, which is awaited only after the switch
                // back.
                EXPECT_TRUE(field && chest);
                UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, false);
                player.Await("its end", [&] { return !field; });
                EXPECT_FALSE(chest);
                player.Look("Gone", 3);
                // The map must have let go of the cell too, not just the object: a lookup by the
                // saved X and Y has to come back empty.
                EXPECT_FALSE(map.GetTerraByCooOrNull(cell.X, cell.Y));
                WalkTo(player, Home() + Vector3{5, 0, 5});
            }));
    }

    // Three sights share one walk: the timers, the land beside home, and a bunker seen from
    // outside, from its porch and from within. The hiding of the upper storeys is checked by
    // value, once before he goes down and once after.
    TEST_P(LandWaysRoadTest, NeighboursBunkersAndTimers)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& map = profile.Map->Edit();
                // The Id is set in the profile's map before play begins, so the client meets the
                // field as a bunker from the start.
                map.Map.GetTerra(Field(map))->SetId("2L-0-13L-4P_Bunker");
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PlayerOptionsExt::SetTerraBorders(true);
                player.Tap("#Clock");
                player.Look("Timers");
                player.Tap("#Clock");
                WalkTo(player, Home() + Vector3{12, 0, 0});
                player.Look("Neighbour", 2);
                PutHero(player, FieldCentre() + Vector3{0, 0, -6});
                player.Look("Bunker", 2);
                // True when at least one storey with an index above 0 has its renderer on. Storey
                // 0 is left out, so if it alone were shown the answer would be false. The parts
                // are gathered anew on each call, so the same lambda serves before and after the
                // move.
                const auto isPorchSeen = []
                {
                    const auto storeys = Field().GetObject().GetComponentsBelow<LevelCelling>();
                    return std::ranges::any_of(
                        storeys, [](const auto* part)
                        { return part->levelIndex > 0 && part->template GetComponent<MeshRenderer>()->IsEnabled(); });
                };
                EXPECT_TRUE(isPorchSeen());
                // X and Z are the same as in the first look at the bunker, and only the height
                // drops by 5. A change in what is shown therefore comes from his depth and not
                // from his place on the field.
                PutHero(player, FieldCentre() + Vector3{0, -5, -6});
                player.Look("Porch", 2);
                EXPECT_FALSE(isPorchSeen());
                PutHero(player, FieldCentre() + Vector3{0, -5, 0});
                player.Look("Inside", 2);
            }));
    }

    // The ship's life is split over two plays. In the first it is ordered and placed; then Arrange
    // changes the profile; in the second it is hastened, lands, is loaded and flies off. The money
    // and the bonus come only between the two, so the order itself is made without them.
    TEST_P(LandWaysRoadTest, ACargoShipComesAndFliesOff)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& holding = profile.Map->EditHolding();
                auto task = MakeRef<Daylik>(ETask::Titan, EDuration::Main);
                task->Giver = EMob::FractionRefugee;
                // Gives the list its one task. The front() below needs an element to refer to, so
                // the resize must come first.
                task->Tasks.resize(1);
                task->Tasks.front().Count = 1;
                holding.Dayliks->Dayliks.push_back(task);
                // Ten turrets in all: five rows from -12 to 12 in steps of 6, each with one turret
                // at 6 and one at 9 to the east.
                for (const int north : {-12, -6, 0, 6, 12}) // the ship has no room on the side where he stands
                    for (const int east : {6, 9})
                        AddBuilding(profile, EBuilding::DTurretB, east, north);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Both texts are allowed before the order is given, so that they are already
                // expected when the ghost appears.
                AllowError("able TransportShip"); // the ghost's log
                AllowError("Destroy TransportShip");
                player.Look("Order");
                UIPlayController::I->CloseCurrentUI(); // the new task's list has opened by itself
                PutHero(player, Home() + Vector3{12, 0, 0});
                player.Wait(2);
                player.Tap(TextResource::ЗаказатьТранспортник);
                player.Wait(3);
                player.Look("Place");
                player.Tap("#BuildButtons/Land");
                player.Await("the ship",
                             [] { return !PlayerModel::I->GetBuildings(EBuilding::TransportShip).empty(); });
                player.Look("Ordered", 3);
            }));
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->AddMoney(ECurrency::DronYellow, 40, ECurrencySource::None); // its load
                profile.Player->Bonuses.Add(EBonus::UskorDelivery, 1);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The second play counts on the ship ordered in the first: front() needs a list
                // that is not empty. The same pointer serves for the landing and for the load.
                const auto ship = PlayerModel::I->GetBuildings(EBuilding::TransportShip).front();
                player.Wait(2);
                UIPlayController::I->CloseCurrentUI();
                player.Wait(1);
                player.Tap("#CargoShip/Hasten");
                player.Await("its landing", [&] { return ship->IsSpecOn(); });
                player.Look("Descent", 5);
                player.Look("Landed", 20);
                // Written straight into the client's building, so the walk needs no taps to load
                // the ship before it is sent off.
                ship->Melt = 20;
                player.Look("Loaded", 2);
                player.Tap(TextResource::Отправить);
                player.Look("Leaving", 2);
                EXPECT_EQ(CameraSystem::MainCamera->Far, 35) << "he looks at the ship, not at the land behind it";
                player.Look("FlyingOff", 8);
                // The flight is over when no ship is left in the list, the reverse of the wait
                // that ended the order.
                player.Await("its end", [] { return PlayerModel::I->GetBuildings(EBuilding::TransportShip).empty(); });
                player.Look("AfterIt", 3);
            }));
    }

    // Debris, a sphere and a camp are called up by direct calls instead of being waited for, so a
    // plain hero without any arrangement is enough.
    TEST_P(LandWaysRoadTest, WhatLivesOnTheLand)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PutHero(player, Home() + Vector3{9, 0, 5});
                // Two pieces on a diagonal through the hero: one at -2.5 in both X and Z, the
                // other at +2.5 in both.
                for (const float way : {-2.5F, 2.5F})
                    TerraDataBehaviour::SpawnMusor(Hero() + Vector3{way, 0, way});
                player.Look("Debris", 3);
                auto* sphere = TimeSphere::Create();
                player.Look("Sphere", 8);
                // Passes from 1 to 4, both included: 2.5 give or take 1.5. The sphere has had the
                // look of 8 to take its place near him.
                EXPECT_NEAR(PlayerLinks::GetDistance(*sphere), 2.5F, 1.5F);
                sphere->Destroy();
                player.Wait(4);
                TerraApostateController::SpawnApostates(EMob::SpecCroc, 5);
                player.Look("Apostates", 2);
                const auto* camp = Scenes::FindComponent<TerraApostateController>();
                // The pointer is followed below, so the lambda must be left here when no camp is
                // found. An EXPECT would go on and read through null.
                ASSERT_TRUE(camp);
                player.Wait(60);
                // Each mob is tested against the cell of the camp's own terra after a wait of 60,
                // long enough to wander. EXPECT lets the loop go on, so one stray doesn't hide the
                // others.
                for (const auto& mob : camp->Mobs)
                    EXPECT_TRUE(
                        ClientPositionExt::IsOnLand(camp->Terra->Data->GetPosition(), mob->GetTransform().Position()))
                        << "they guard it";
                PutHero(player, camp->GetTransform().Position() + Vector3{4, 0, 4});
                player.Look("Camp", 2);
            }));
    }

    // Two neighbouring fields become pieces of a quarry. First a gate is tapped, must sink and
    // must come back; then a rock is dropped, left to settle and pushed, and the text about having
    // been moved must appear.
    TEST_P(LandWaysRoadTest, GatesSinkAndLooseRocksTellWhereTheyLie)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& map = profile.Map->Edit();
                const auto field = Field(map);
                const auto quarry = map.Map.GetTerra(field);
                quarry->SetId("0-0-0-0_C4_3");
                quarry->Crashed = 1; // it has been broken into, and shows its blocks
                // The second piece goes to the next cell along Y: for a field at (3, 4) that is
                // (3, 5).
                map.Map.GetTerra(MapPos(field.X, field.Y + 1))->SetId("0-0-0-0_C4_4");
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Finds a part by a piece of its name and gives the object of the first renderer
                // that matches. With no match it throws, so callers get a real object to refer to,
                // and the message tells which word was sought.
                const auto partOf = [](const TerraDataBehaviour& terra, std::string_view word) -> Object&
                {
                    for (const auto* part : terra.GetComponentsBelow<MeshRenderer>())
                        if (part->Name().find(word) != std::string::npos)
                            return part->GetObject();
                    throw std::runtime_error(fmt::format("there is no {0}", word));
                };
                PutHero(player, FieldCentre() - Vector3{0, 0, 30});
                // The search covers the terra he stands on at this moment, so the move before it
                // decides which piece is looked through.
                auto& gate = partOf(*PlayerLinks::GetTerraUnderPlayer(), "GateLeaf");
                // The height at rest serves twice. The open leaf must lie more than 2 below it,
                // and the wait for the return ends only at exactly this value, not near it.
                const float height = gate.GetTransform().Position().Y;
                // Three behind the leaf, measured along its own forward direction, so the place
                // fits however the gate is turned.
                PutHero(player, gate.GetTransform().Position() - gate.GetTransform().Forward() * 3);
                player.Look("Gate");
                TapWorld(player, gate);
                player.Look("OpenGate", 1.5F);
                EXPECT_LT(gate.GetTransform().Position().Y, height - 2);
                player.Await("its return", [&] { return gate.GetTransform().Position().Y == height; });

                PutHero(player, FieldCentre());
                auto& rock = partOf(Field(), "_falling_");
                PutHero(player, rock.GetTransform().Position() + Vector3{3, 0, 0});
                player.Look("LooseRock");
                DestroySystem::YellowBlockFall(*rock.GetComponent<Collider>());
                // The rock counts as lying once it carries a NavMeshDynamicUpdate. The push must
                // wait for that, or it would only disturb a rock that is still falling.
                player.Await("it to lie", [&] { return rock.GetComponent<NavMeshDynamicUpdate>(); });
                // A push of 2 along X and 1 upwards, given straight to the body. The text awaited
                // next is the answer to this movement.
                rock.GetComponent<RigidBody>()->SetVelocity({2, 1, 0});
                player.Await(LocalText::Get("LandIWasMoved"));
                player.Look("Pushed", 0.5F);
            }));
    }

    // Plants are set in a ring round the start. Once the clock is moved to the evening one of them
    // must hurt the hero, and after that their number on his land must grow.
    TEST_P(LandWaysRoadTest, PlantsBiteAtNightAndSpread)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                constexpr int circle = 16;

                auto& map = profile.Map->Edit();
                const auto home = map.Players.at(0)->StartPosition;
                for (int i = 0; i < circle; ++i)
                {
                    // Sixteen steps of 0.39 make 6.24, just short of a full turn of 6.28, so the
                    // last plant doesn't fall on the first. Even ones lie at 10 and odd ones at 7:
                    // i = 0 gives (10, 0), and i = 1 gives 6.47 and 2.66, rounded to (6, 3).
                    const float angle = 0.39F * static_cast<float>(i), radius = i % 2 ? 7.0F : 10.0F;
                    const auto place = home + TerraPos(ToIntHalfEven(std::cos(angle) * radius), 0,
                                                       ToIntHalfEven(std::sin(angle) * radius));
                    const auto plant = map.Map.GetTerra(place)->CreateTrigger(ETerraTrigger::Plant, place);
                    // They start at the Danger stage, so the walk need not wait for them to reach
                    // it.
                    plant->Stage = ETriggerStage::Danger;
                    plant->RT = 0;
                }
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Looks up the plants on the land under the hero anew on each call. Two counts can
                // be compared only while he stays on the same land.
                const auto plants = []
                {
                    return TerraTriggerController::GetTriggersOnLand(PlayerLinks::PlayerMapPos(), ETerraTrigger::Plant);
                };
                // He stands 0.4 off the first plant in X and in Z, about 0.57 away, and not on its
                // very spot.
                PutHero(player, plants().front()->Position + Vector3{0.4F, 0, 0.4F});
                player.Look("Plants");
                // Must be read before the clock is moved, because a bite is recognised by health
                // falling below this value.
                const float whole = HeroUnit().GetHumanoidHealthAvgCoef();
                DayControl::I->SetDayTime(21.5F);
                player.Await("a bite", [&] { return HeroUnit().GetHumanoidHealthAvgCoef() < whole; });
                player.Look("Bitten", 0.5F);

                const auto before = plants().size();
                // The condition does the work itself: each time it is asked it calls CreateRandom
                // again and then counts. From 16 plants it ends at 17, and triggers that are not
                // plants on this land don't count.
                player.Await("a new one",
                             [&]
                             {
                                 TerraTriggerController::CreateRandom();
                                 return plants().size() > before;
                             });
            }));
    }

    // The column is first brought down by the hero, then broken by direct calls until a crystal
    // grows. The crystal is cut once ripe and must add exactly one to his money. The last part
    // calls mobs out until a flyer is among them.
    TEST_P(LandWaysRoadTest, ACrystalGrowsInPlaceOfATallColumn)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile); // the prizes of a battle would lie over the column
                auto& map = profile.Map->Edit();
                const auto field = map.Map.GetTerra(Field(map));
                field->SetId("0-0-0-0_HR");
                map.CaptureTerra(field, *map.Players.at(0), *profile.Player);
                profile.Map->EditHolding().Drons.DronYellow().Form = 1; // plain ones can't break it
                profile.Player->AddMoney(ECurrency::DronYellow, 20, ECurrencySource::None);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PutHero(player, FieldCentre());
                PlayerLinks::PlayerPerson->IsImmortal = true; // a pool that hurts may lie there
                const auto columns = Field().GetDestroyes(ETerraObject::Column);
                // The tall column is known only by "2000" in its name. The search gives end() when
                // there is none, so the ASSERT must stand before the first use of the result.
                const auto tall = std::ranges::find_if(columns, [](const auto* column)
                                                       { return column->Name().find("2000") != std::string::npos; });
                ASSERT_NE(tall, columns.end());
                // The fall switches this object off and doesn't destroy it, so the reference stays
                // good for the tries below, which switch it on again.
                auto& column = (*tall)->GetObject();
                PutHero(player, (*tall)->Box().Center + Vector3{2.5F, 0, 0});
                player.Look("Column", 2);
                HoldWorld(player, column, 2.5F);
                // Exactly one block may be on the list after the hold: none means that he missed
                // the column, two that he hit something beside it.
                ASSERT_EQ(DestroySystem::I->Destroieds.size(), 1U);
                player.Await("its fall", [&] { return !column.IsActive(); });

                // Gives the first crystal of this name, or null. The cast is needed because both
                // returns must have one type for the lambda: a bare nullptr is not a TerraCrystall
                // pointer.
                const auto grown = []
                {
                    for (auto* crystal : Scenes::FindComponents<TerraCrystall>())
                        if (crystal->Name().starts_with("Crystal_2x1"))
                            return crystal;
                    return static_cast<TerraCrystall*>(nullptr);
                };
                // One of five leaves a crystal: he tries his luck until it comes.
                for (int tries = 0; !grown() && tries < 60; ++tries)
                {
                    // The last fall left the column inactive, so it is switched on before it is
                    // broken again. With one chance in five, 60 misses in a row come about once or
                    // twice in a million.
                    column.SetActive(true);
                    DestroySystem::DestroyTerraBlock(column, false);
                    player.Wait(1.2F);
                }
                // The loop also ends when its tries run out, so the result is asked for once more
                // and asserted. The Link lets the later wait see the crystal disappear.
                const Link<TerraCrystall> crystal = grown();
                ASSERT_TRUE(crystal);
                player.Look("Grown", 2);

                const int crystals = PlayerModel::I->GetMoney(ECurrency::Crystal);
                // Meanwhile citizens may have pushed him into it: under a roof no button is shown.
                player.Await("its ripeness", [&] { return crystal->Trigger->IsGoldReady(); });
                PutHero(player, crystal->GetTransform().Position() + Vector3{2.5F, 0, 0});
                player.Await("its button", [&] { return crystal->IsGoldOn; });
                crystal->Take();
                player.Await("the cut", [&] { return !crystal; });
                // The object has already gone, but the money is a separate matter and is awaited
                // from the server. It must be exactly one more than before the cut, as from 5 to
                // 6.
                player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Crystal) == crystals + 1; });
                player.Look("Cut", 0.5F);

                // One time of two, something flies out of a destroyed block.
                SpawnCircle::IsDisabled = false;
                // Shared by the loop and the check after it, so both mean the same mob.
                const auto isFlyer = [](const auto& enemy) { return enemy->Id == EMob::EnemyFly; };
                // Ends at the first flyer or after 30 tries. With one chance in two, 30 misses in
                // a row are rarer than one in a billion, so running out points to a real failure,
                // which the check below reports.
                for (int tries = 0; std::ranges::none_of(PersonList::I().Enemies(), isFlyer) && tries < 30; ++tries)
                {
                    SpawnCircle::CircleSpawnMob(Hero() + Vector3{4, 0, 0}, 0);
                    player.Wait(2.5F);
                }
                EXPECT_TRUE(std::ranges::any_of(PersonList::I().Enemies(), isFlyer));
                player.Look("Flyers");
            }));
    }

    WALK(LandWaysRoadTest, Once)
}
