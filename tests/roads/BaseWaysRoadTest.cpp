// The other ways onto a player's land: flags, capsules that come by themselves, bonus buildings, and what moves again.

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/chests/BoxController.h"
#include "client/base/doors/DoorController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/buildings/TerraMarketController.h"
#include "client/battle/buildings/ZRelocatorController.h"
#include "client/battle/props/EffectParts.h"
#include "client/battle/spawning/TerraBuildingInstancer.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/GostFlagCaptureController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/goods/ECollection.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/texts/TextResource.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/MeshRenderer.h"
#include "roads/BaseRoad.h"
#include "roads/BattleRoad.h"
#include "roads/WorldTaps.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Each test calls MakeSettler first, changes the stored profile with Arrange where it
        // needs more, and then plays through PlayInWorld. Where a test plays twice, the later run
        // checks what was kept of the earlier one, so the order of these blocks is part of the
        // test.
        class BaseWaysRoadTest : public WorldRoad
        {
        protected:
            // The common start: a hero with drones, gold, five keys and one bonus each of
            // ZRelocator and ZBox. The test that lifts a turret takes both bonuses from the list
            // and the chest test spends a key, so less here would stop them halfway.
            void MakeSettler()
            {
                MakeHero(
                    [](Trelvane::Server::Profile& profile)
                    {
                        auto& player = *profile.Player;
                        AddDrones(profile);
                        player.AddMoney(ECurrency::Gold, 50000, ECurrencySource::None);
                        player.AddMoney(ECurrency::Keys, 5, ECurrencySource::None);
                        player.Bonuses.Add(EBonus::ZRelocator, 1);
                        player.Bonuses.Add(EBonus::ZBox, 1);
                        auto& holding = profile.Map->EditHolding();
                        holding.Counters.AdditionCapsulesPoints = 2;
                        holding.Dayliks->QuestPersons.clear();
                        // The loop goes over the whole map and not only over the home terra,
                        // because several tests step onto neighbouring land and must find the same
                        // start there.
                        for (const auto& column : profile.Map->Edit().Map.Maps)
                            for (const auto& cell : column)
                                cell->TV = 0;
                    });
            }
        };

        // The list is returned by value, so whoever waits for a change must call this again inside
        // the predicate. The Refs in it lead to the buildings of the client's model: a Ref that is
        // kept, as in the research test, shows later changes of HP and Synergy.
        std::vector<Ref<Building>> All(EBuilding kind)
        {
            return PlayerModel::I->GetBuildings(kind);
        }

        // There must be a ghost when this is called, for the dummy is used without a check. The
        // tests call it only after a building has been chosen for placing.
        Vector3 Ghost()
        {
            return CapsuleManager::I->Dummy()->Position();
        }

        // Some metres away, where it fits: he tries one place after the other.
        void DragGhost(ScriptedPlayer& player)
        {
            // Counted in cells for the search, whereas the next limit is a distance in the world.
            // Changing the grid step would change the reach of the one and not of the other.
            constexpr int around = 9; // cells
            constexpr float nearest = 3;

            // The starting place is kept for the whole search. The cells are gathered around it
            // and the distances are measured from it, even when a failed drag has left the ghost
            // somewhere else.
            const auto before = Ghost();
            for (const auto* cell : GlobalGridController::GetAllCells(before, around))
            {
                // Taken anew on every pass, since an earlier drag that found no room may still
                // have moved the ghost. The pixel aimed at lies one above its foot.
                const auto from = Aim(player, Ghost() + Vector3::Up);
                // An entry of the list may be null, and a cell may have no open pixel on the
                // screen. Both end as an empty optional, which the next check skips before the
                // cell's centre is read.
                const auto to = cell ? OpenPixelOf(cell->Center) : std::nullopt;
                if (!to || Vector3::Distance(cell->Center, before) < nearest)
                    continue;
                player.Drag(from, *to - from);
                // Both halves are needed. A drag that missed the ghost leaves it on its first
                // place, which may well be possible land, so only a move of more than 1 from there
                // counts as success.
                if (CapsuleManager::I->IsPosibleLand() && Vector3::Distance(Ghost(), before) > 1)
                    return;
            }
            player.Look("NoRoom", 0);
            // An exception and not an ASSERT: in a helper an ASSERT would only return to the
            // caller, and the script would go on to land a ghost that was never dragged.
            throw std::runtime_error("the ghost fits nowhere else");
        }
    }

    TEST_P(BaseWaysRoadTest, AFlagTakesTheNextTerra)
    {
        MakeSettler();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& field = Field();
                // Field() gives the live terra and it is bound by reference, so this write and the
                // later reads of its data concern the same object.
                field.State = ETerraParams::NoMobs; // a battle would close the window of the flags
                PutHero(player, FieldCentre());
                player.Look("Foreign");
                field.CheckTerraForCapturedAfterBattle(); // as the last enemy's death does
                player.Look("Places");
                // Read before the flag is bought, so that the comparison after the capture shows
                // that gold was paid.
                const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                const auto places = field.FlagPositions();
                ASSERT_FALSE(places.empty());
                const auto& mark = places.front()->Effect;
                // The start is pushed back by the whole window, as if the time for flags had just
                // run out. The second call must renew it, and the height of the mark a moment
                // later tells a renewed mark from one at its end.
                mark->GetComponent<GostFlagCaptureController>()->StartTime -= TerraDataBehaviour::FlagSeconds;
                field.CheckTerraForCapturedAfterBattle(); // one more falls late: the time begins anew
                player.Wait(0.1F);
                EXPECT_GT(mark->GetTransform().Scale().Y, 0.4F);
                // He stands 3 off on both axes, about 4.2 from the mark: near it, but not on the
                // point that is tapped next.
                PutHero(player, places.front()->Center + Vector3{3, 0, 3});
                TapWorld(player, places.front()->Center);
                player.Look("Flags");
                player.Tap("#FlagBuy/Buy");
                player.Await("the terra", [&] { return field.Data->ITC; });
                EXPECT_LT(PlayerModel::I->GetMoney(ECurrency::Gold), gold);
                player.Look("Taken", 3);
                player.Await("its colours", [&] { return !field.GrayTerra->IsActive(); });
                player.Look("Ours", 3);

                // The view is looked up on each call because the fallen one is replaced by
                // another. The building must stay in the model meanwhile, or at(0) throws; its
                // view may be missing for a time, so the wait below first asks whether there is
                // one.
                const auto flag = []
                { return BuildingExt::GetView(*PlayerModel::I->GetBuildings(EBuilding::Flag).at(0)); };
                // Kept to recognise the old view. Without the comparison the wait could end at
                // once on the flag that has just died.
                const Link fallen = flag();
                fallen->Person->Death(nullptr, false);
                player.Await("the flag that holds the land", [&] { return flag() && flag() != fallen.Get(); });
                player.Look("Held", 3);
                EXPECT_FALSE(flag()->Person->IsDead());
                EXPECT_TRUE(field.Data->ITC);
            }));
        // On the next entry there must be exactly one flag: the one that rose in place of the
        // fallen neither doubles the building nor loses it.
        ASSERT_TRUE(PlayInWorld([](ScriptedPlayer&) { EXPECT_EQ(All(EBuilding::Flag).size(), 1U); }));
    }

    TEST_P(BaseWaysRoadTest, CapsulesLandWhereTheyAreDraggedAndTheMainOneMoves)
    {
        MakeSettler();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                Open(player, ESubScreen::ShopCapsules);
                player.Tap("#TacticOutpost/Buy");
                player.Wait(1);
                player.Look("Outpost");
                // The outpost has to land where it was dragged to, so the drag comes while the
                // ghost is up and before the button Land is tapped.
                DragGhost(player);
                player.Look("Dragged");
                player.Tap("#BuildButtons/Land");
                player.Await("the outpost", [] { return All(EBuilding::TacticOutpost).size() == 1; });
                player.Look("Landing", 2);
                player.Look("LandedOutpost", 6);

                // A copy of the place before the move. Home() is asked again in the wait, which
                // ends once the two are more than 1 apart.
                const auto home = Home();
                Open(player, ESubScreen::ShopCapsules);
                player.Tap("#Landing/Buy");
                player.Wait(1);
                player.Look("Main");
                // No drag this time: the capsule lands on the place the ghost takes by itself, and
                // the wait below demands that this is not where home already stands.
                player.Tap("#BuildButtons/Land");
                player.Await("the capsule to move", [&] { return Vector3::Distance(home, Home()) > 1; });
                player.Look("Moved", 5);
            }));
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                EXPECT_EQ(All(EBuilding::TacticOutpost).size(), 1U);
                // At the end of the world the ghost says that there is no ground, and comes back.
                const auto& map = GlobalMapGenerator2::Model->Map;
                // Columns count from 0, so Width - 1 is the last one: on a map 10 wide that is
                // column 9. The row stays the hero's own.
                PutHero(player, ClientPositionExt::GetCentrPos(MapPos(map.Width - 1, PlayerLinks::PlayerMapPos().Y)));
                Open(player, ESubScreen::ShopDefence);
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Wait(1);
                player.Look("Edge");
                // From the middle of the last column, 40 along X leads out over the edge of the
                // map, where no building may be set.
                CapsuleManager::I->MoveDummy(Hero() + Vector3{40, 0, 0});
                player.Look("Beyond");
                EXPECT_FALSE(CapsuleManager::I->IsPosibleLand());
                // A jump far away from home, on both axes at once, must be refused just like the
                // step over the edge.
                CapsuleManager::I->MoveDummy(Home() + Vector3{-500, 0, 900});
                EXPECT_FALSE(CapsuleManager::I->IsPosibleLand());
                // The button is tapped while the ghost stands on impossible land. That no turret
                // appears shows that the refusal holds for the order itself and not only for the
                // ghost's look.
                player.Tap(LocalText::Get("BaseBuild"));
                player.Wait(1);
                EXPECT_TRUE(All(EBuilding::DTurret).empty());
            }));
    }

    TEST_P(BaseWaysRoadTest, ATurretIsLiftedAndSetDownElsewhere)
    {
        MakeSettler();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                Open(player, ESubScreen::OuterRestore);
                player.Look("Quick");
                player.Tap("#SHowitzer");
                player.Look("Offer");
                player.Tap("#Confirm");
                // The bonus is counted and not a building: what is bought here goes into the
                // player's stock and is not set down in this test.
                player.Await("the howitzer",
                             [] { return PlayerModel::I->Player->Bonuses.Count(EBonus::SHowitzer) == 1; });
                player.Tap("#ZBox");
                player.Look("Box");

                // What was refused on this place hurries nothing that comes there later.
                ExpectError("BuildingAction failed"); // he has not enough for it, or a small box's place is too narrow
                // The greenhouse is ordered on the very spot of the box's ghost, so that the
                // refused order and the box that follows share one place.
                CapsuleManager::I->QuickBuild(EBuilding::STeplica, Ghost());
                player.Wait(0.5F);
                player.Tap("#BuildButtons/Land");
                player.Await("the box to stand", [] { return All(EBuilding::ZBox).size() == 1; });
                player.Wait(0.5F);
                // Half a second after landing the box must still be under half of its HP. If the
                // refused order had left its haste on this place, the box would already stand
                // finished.
                EXPECT_LT(All(EBuilding::ZBox).front()->HP, 0.5F);
                player.Look("BoxBuilt", 3);

                Open(player, ESubScreen::OuterRestore);
                player.Tap("#DTurret");
                player.Tap("#BuildButtons/Land");
                player.Await("the turret", [] { return All(EBuilding::DTurret).size() == 1; });
                // The buttons stay up after the turret has landed, ready for another one. Drop
                // ends the placing before the list is opened again.
                player.Tap("#BuildButtons/Drop");

                Open(player, ESubScreen::OuterRestore);
                player.Tap("#ZRelocator");
                player.Look("ToLift", 2);
                const auto ghosts = Scenes::FindComponents<ZRelocatorController>();
                // More than one building may carry a relocator, the box among them. The projection
                // compares the building each one stands over with the turret, so the tap can't
                // lift the wrong one.
                const auto ghost = std::ranges::find(ghosts, All(EBuilding::DTurret).front(),
                                                     [](const auto* over) { return over->BuildingSave; });
                ASSERT_NE(ghost, ghosts.end());
                TapWorld(player, (*ghost)->GetObject()); // a citizen may stand before its middle
                player.Look("Lifting", 2.5F);
                // The lifted turret leaves the list of standing buildings. It is offered again
                // under the saved ones, and after the second landing the count must be 1 and not
                // 2.
                player.Await("the turret to go", [] { return All(EBuilding::DTurret).empty(); });
                player.Wait(2);

                Open(player, ESubScreen::OuterRestore);
                player.Look("Saved");
                player.Tap(TextResource::Релокатнуть);
                player.Look("SetDown");
                player.Tap("#BuildButtons/Land");
                player.Await("the turret to come back", [] { return All(EBuilding::DTurret).size() == 1; });
                player.Look("Back", 3);
            }));
    }

    // It costs nothing itself, however many come with it.
    TEST_P(BaseWaysRoadTest, ALiftedPostBeginsTheNextRow)
    {
        MakeSettler();
        // One object serves twice: its price is asked and it is then put among the saved
        // buildings. Only the Id is set, so everything else keeps its default.
        const auto post = MakeRef<Building>();
        post->Id = EBuilding::DTurretB;
        Arrange(
            [&](Trelvane::Server::Profile& profile)
            {
                TakeDrones(profile);
                // One price is added for two posts. The lifted one is free, so only the second in
                // the row has to be paid for.
                const auto price = post->GetBuildCost();
                profile.Player->AddMoney(price.Currency, price.Ammount, ECurrencySource::None);
                profile.Player->BuildingsData->SavedBuildings = {post};
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                Open(player, ESubScreen::OuterRestore);
                player.Tap(TextResource::Релокатнуть);
                player.Wait(1);
                // Copied before the first tap, because the ghost may move with the taps and the
                // second place is reckoned from the first: a ghost at X 10 gives posts at 10 and
                // 12.
                const auto first = Ghost();
                TapWorld(player, first);
                TapWorld(player, first + Vector3{2, 0, 0});
                player.Look("Row");
                player.Tap("#BuildButtons/Land");
                player.Await("both posts", [] { return All(EBuilding::DTurretB).size() == 2; });
                player.Look("Wall", 3);
            }));
    }

    // Its amplifier is younger. A quest that counts what its energy gains must not go on by itself.
    TEST_P(BaseWaysRoadTest, ATurretKeepsItsEnergyWhenTheLandIsEntered)
    {
        MakeSettler();
        // Filled in the first Arrange and read in the second, which is why both capture by
        // reference. The number comes from the building's position, so it still fits after the
        // land has been entered again.
        int turret = 0;
        Arrange(
            [&](Trelvane::Server::Profile& profile)
            {
                profile.Map->EditHolding().Researches.Block.Lvl = 9;
                // The order of these two calls matters. With the amplifier placed first, the
                // turret could find its energy by mere luck of the order, and the test would prove
                // nothing.
                turret = AddBuilding(profile, EBuilding::DTurret, 6, 0).GetIntIdFromPos();
                AddBuilding(profile, EBuilding::EcoAmplifier, 8, 0);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Read at the very start of the script, with no wait before it: the energy must
                // already be there when the land has been entered.
                EXPECT_GT(All(EBuilding::DTurret).front()->Synergy, 0);
                player.Look("Energy", 2);
            }));
        // The quest is added only after the first visit. The turret has had its energy by then, so
        // a count above zero on the next entry would mean that old energy was taken for a gain.
        Arrange(
            [&](Trelvane::Server::Profile& profile)
            {
                const auto quest = MakeRef<Daylik>(ETask::BuildingEffect, EDuration::Short);
                // A goal of 100 for this one turret is there to keep the quest open, so that a
                // wrong gain would be seen in Current.
                quest->Tasks = {{.Type = turret, .Count = 100}};
                quest->Giver = EMob::FractionLegat;
                quest->Loot = MakeRef<Lootbox>();
                quest->End = Times::After(Times::Day);
                profile.Map->EditHolding().Dayliks->Dayliks = {quest};
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                // A false gain needs time to show itself. Checking at once could pass before
                // anything was counted.
                player.Wait(2);
                const auto& quests = *PlayerModel::I->TerraPlayer->Dayliks;
                EXPECT_EQ(quests.GetDaylik(ETask::BuildingEffect)->FirstTask().Current, 0);
            }));
    }

    TEST_P(BaseWaysRoadTest, AFinishedResearchReachesATurretWithoutAnAmplifier)
    {
        MakeSettler();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->AddMoney(ECurrency::Crystal, 100, ECurrencySource::None);
                // The level of the research caps what the boosts give. At level 1 the four boosts
                // yield a synergy of 0.1, and at level 2 the same four yield 0.2.
                profile.Map->EditHolding().Researches.Block.Lvl = 1;
                auto& turret = AddBuilding(profile, EBuilding::DTurret, 6, 0);
                for (int i = 0; i < 4; ++i)
                    turret.AddBoost();
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto turret = All(EBuilding::DTurret).front();
                EXPECT_FLOAT_EQ(turret->Synergy, 0.1F) << "it could do twice as much";
                // A reference into the live model. A copy would stay at level 1 and both waits
                // below would run out.
                const auto& research = PlayerModel::I->TerraPlayer->Researches.Block;
                // The same call does two things: the first starts the research and the second ends
                // it. The wait between them makes sure that the second meets a research already in
                // process.
                ServerController::Game->SendProgressSlot(EResearchBlock::Building);
                player.Await("the research", [&] { return research.IsInProcess(); });
                ServerController::Game->SendProgressSlot(EResearchBlock::Building);
                player.Await("its end", [&] { return research.Lvl == 2; });
                // The turret is the Ref taken before the research, and there is no wait after the
                // new level. So the energy of that same building must be brought up to date
                // together with the level.
                EXPECT_FLOAT_EQ(turret->Synergy, 0.2F);
            }));
    }

    TEST_P(BaseWaysRoadTest, AGateOpensAndAChestForAKey)
    {
        MakeSettler();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                auto& all = profile.Map->EditBuildings().Buildings;
                // A copy of the first building keeps all that is not set here, and only the kind,
                // the place and the HP are changed. Without the shift along X both would stand on
                // one spot.
                auto store = MakeRef<Building>(*all.front());
                store->Id = EBuilding::TerraWarehouse;
                store->X += 10;
                store->HP = Building::MaxHP;
                all.push_back(store);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto* gate =
                    BuildingExt::GetView(*All(EBuilding::TerraWarehouse).front())->GetComponentBelow<DoorController>();
                ASSERT_TRUE(gate);
                PutHero(player, gate->GetTransform().Position() + Vector3{0, 0, 3});
                player.Look("Gate");
                TapWorld(player, gate->GetObject());
                player.Look("GateOpen", 1.5F);
                EXPECT_TRUE(gate->Open);
                // Nobody taps again: the gate has to shut by itself, with the hero still standing
                // beside it.
                player.Await("its closing", [&] { return !gate->Open; });

                // Measures how far the player is from a box; each entry is a pair with the box as
                // its second part. The emptiness check must come before the search, since
                // min_element on an empty range gives end(), which can't be read.
                const auto near = [](const auto& entry) { return PlayerLinks::GetDistance(*entry.second); };
                ASSERT_FALSE(BoxController::Boxes.empty());
                const auto chest = std::ranges::min_element(BoxController::Boxes, {}, near)->second;
                const auto place = chest->GetTransform().Position();
                const int keys = PlayerModel::I->GetMoney(ECurrency::Keys);
                // With 6 on both axes he is about 8.5 away, and the tap only brings the request to
                // come closer. From 3 and 3, about 4.2 away, the same tap leads to the question.
                PutHero(player, place + Vector3{6, 0, 6});
                TapWorld(player, chest->GetObject());
                player.Await(TextResource::Надоподойтипоближе);
                PutHero(player, place + Vector3{3, 0, 3});
                // Called directly because he has only just been put beside the chest; the ray
                // depends on which boxes are near him now.
                BoxController::ShowBoxesNearPlayer();
                player.Look("Ray", 2.5F); // before anybody comes for him
                EXPECT_TRUE(chest->Ray) << "until it is opened";
                TapWorld(player, chest->GetObject());
                player.Await("#First");
                player.Look("Ask");
                player.Tap("#First");
                player.Await("the chest", [&] { return chest->IsOpen; });
                player.Look("Open");
                // Exactly one key less, so a chest that took two, or none, would fail here.
                player.AwaitServer([&] { return PlayerModel::I->GetMoney(ECurrency::Keys) == keys - 1; });
                player.Await("#Box"); // what lay in it
                player.Wait(1);
                player.Tap("#Box");
                player.Look("Loot", 2);
            }));
    }

    TEST_P(BaseWaysRoadTest, SupersWorkAndFuelRunsOut)
    {
        constexpr std::array supers{EBuilding::SBochka,   EBuilding::STeplica, EBuilding::SFabrika,
                                    EBuilding::SSpherite, EBuilding::SKuznica, EBuilding::SBlackCube};
        // Offsets from home, one for each of the six supers and the last, (0, 10), for the turret.
        // The middle is left out because home stands there. A further building needs a further
        // pair, or at() throws.
        static const std::vector<std::pair<int, int>> places{{-10, -10}, {0, -10},  {10, -10}, {-10, 0},
                                                             {10, 0},    {-10, 10}, {0, 10}};
        constexpr auto fuel = ECollection::T2Altheorum;

        MakeSettler();
        Arrange(
            [&](Trelvane::Server::Profile& profile)
            {
                profile.Player->Account.DaysInGame = 5; // in the first days nothing lacks fuel
                // None and End are marks of the enumeration and not goods, so they are passed
                // over. Every real collection gets 40, the fuel for the turret among them.
                for (const auto collection : ValuesOf<ECollection>())
                    if (collection > ECollection::None && collection < ECollection::End)
                        profile.Player->Collections.AddCollection(collection, 40, true);
                auto& all = profile.Map->EditBuildings().Buildings;
                // The Ref itself is copied. A reference to the element would dangle as soon as
                // push_back moved the vector's storage.
                const auto home = all.front();
                size_t place = 0;
                // Makes a finished building out of home's copy on the next free place. State and
                // HP are set because the copy would otherwise bring home's own.
                const auto put = [&](EBuilding kind)
                {
                    auto building = MakeRef<Building>(*home);
                    building->Id = kind;
                    building->X += places.at(place).first;
                    building->Z += places.at(place).second;
                    building->State = EBuildingState::Normal;
                    building->HP = Building::MaxHP;
                    ++place;
                    all.push_back(building);
                };
                // for_each takes its function by value, but the copy still counts in the same
                // place, as it was captured by reference. That is why the turret after it gets the
                // seventh pair and not the first.
                std::ranges::for_each(supers, put);
                put(EBuilding::DTurret);
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                for (const auto kind : supers)
                {
                    const auto building = All(kind).front();
                    PutHero(player, ServerComponentsExt::GetPosition(*building) + Vector3{0, 0, -4});
                    TapWorld(player, BuildingExt::GetView(*building)->GetObject());
                    player.Look(NameOf(kind));
                }
                const auto turret = All(EBuilding::DTurret).front();
                PutHero(player, ServerComponentsExt::GetPosition(*turret) + Vector3{0, 0, -3});
                // The lack of fuel shows as HP lost from a full turret. What the player holds does
                // not help until he gives it, which is done below.
                player.Await("the fuel's end", [&] { return turret->HP < 0.99F; });
                player.Look("NoFuel", 2);
                Open(player, ESubScreen::ShopCollections);
                player.Tap("#Level2");
                player.Look("Fuel");
                // Read before giving, so that the drop afterwards proves that the repair was paid
                // for with this fuel.
                const int held = PlayerModel::I->Player->Collections.GetCollectionCount(fuel);
                player.Tap("#Give");
                player.Await("the repair", [&] { return turret->IsMaxHP(); });
                player.AwaitServer([&] { return PlayerModel::I->Player->Collections.GetCollectionCount(fuel) < held; });
                player.Look("Fuelled");
            }));
    }

    TEST_P(BaseWaysRoadTest, ATrapIsLoadedOnceAndRemindsOfIt)
    {
        MakeSettler();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Collections.AddCollection(ECollection::T1Ether, 20, true);
                auto& all = profile.Map->EditBuildings().Buildings;
                auto trap = MakeRef<Building>(*all.front());
                trap->Id = EBuilding::ZTrap;
                trap->X += 10;
                trap->HP = Building::MaxHP;
                all.push_back(trap);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto trap = All(EBuilding::ZTrap).front();
                auto& view = *BuildingExt::GetView(*trap);
                PutHero(player, view.GetTransform().Position() + Vector3{0, 0, -3});
                // The view is clicked directly, so neither the camera nor a building in front can
                // change which object gets the click.
                view.OnClick();
                player.Look("Load");
                player.Tap("#Tap");
                player.Await("the trap to be armed", [&] { return trap->IsAlternative(); });
                // Now the trap is armed, so this click must not offer to load it again. The wait
                // that follows gives the panel time to vanish.
                view.OnClick();
                player.Wait(2);
                player.Look("Armed");
                // The panel may still exist although it is not seen: it is kept for the reminders,
                // and only being hidden is asked for here. The next click must remove it
                // altogether.
                const auto* panel = UIImages::I->GetFloatImage(view);
                ASSERT_TRUE(panel);
                EXPECT_FALSE(panel->IsActive && panel->GetObject().IsActive());
                view.OnClick();
                EXPECT_FALSE(UIImages::I->GetFloatImage(view)) << "a second tap ends the reminders";
            }));
    }

    TEST_P(BaseWaysRoadTest, RobotsRiseFromBlocksAndRocks)
    {
        MakeSettler();
        Arrange([](Trelvane::Server::Profile& profile) { profile.Player->GetCurrentCharacter()->League = 4; });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The two robots rise from different things: the repairer from what is tagged as a
                // cube, the fighter only from what carries the ground tag component.
                const auto isForRepairer = [](const auto* block) { return Tags::IsCube(block->GetTransform()); };
                const auto isForFighter = [](const auto* block)
                { return block->template GetComponent<RobotTagOnGround>() != nullptr; };
                // An ASSERT in here leaves only this lambda, so the second robot is tried even if
                // the first found no block. The trace names the kind in either case.
                const auto raise = [&](EBuilding kind, const char* variant, const auto& isFit)
                {
                    SCOPED_TRACE(NameOf(kind));
                    // The blocks are those of the terra he stands on. The first call leaves him 2
                    // and 2 beside its block, and the second searches from there.
                    const auto blocks = PlayerLinks::GetTerraUnderPlayer()->GetDestroyes();
                    const auto found = std::ranges::find_if(blocks, isFit);
                    ASSERT_NE(found, blocks.end());
                    // Held as a Link because the block may be gone once the robot has risen. The
                    // last check therefore accepts both a block that no longer exists and one that
                    // is merely switched off.
                    const Link<Object> block = &(*found)->GetObject();
                    PutHero(player, block->GetTransform().Position() + Vector3{2, 0, 2});
                    Open(player, ESubScreen::ShopDefence);
                    player.Tap("#Guns5");
                    player.Look("Robots");
                    player.Tap(variant);
                    player.Look("Blocks");
                    TapWorld(player, *block);
                    player.Await("the robot", [&] { return All(kind).size() == 1; });
                    player.Look("Rising", 3);
                    EXPECT_TRUE(!block || !block->IsActive());
                };
                raise(EBuilding::DRobotB, "#SecondVariant", isForRepairer);
                raise(EBuilding::DRobot, "#FirstVariant", isForFighter);
            }));
        // Entered once more to see that both robots were kept, one of each kind.
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer&)
            {
                for (const auto kind : {EBuilding::DRobot, EBuilding::DRobotB})
                    EXPECT_EQ(All(kind).size(), 1U) << NameOf(kind);
            }));
    }

    TEST_P(BaseWaysRoadTest, APedestalIsGroundForATurretWhereThereWasNone)
    {
        MakeSettler();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                auto& map = profile.Map->Edit();
                // The land gets its shape and its owner before the world opens, so the hero comes
                // to terraces on which he may already build.
                auto& quarry = *map.Map.GetTerra(Field(map));
                quarry.SetId("0-0-0-0_C4_3");
                quarry.SetOwner(&*profile.Player);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                using Grid = GlobalGridController;
                PutHero(player, FieldCentre());
                // The land must be there before its free cells are asked for, or the search below
                // would have nothing to go through.
                AwaitLand(player);
                // The first pedestal lies on a terrace, above the slope to the next one.
                Vector3 edge, slope;
                // Looks for a free cell whose neighbour on one side is missing, while the cell two
                // steps away exists and lies more than 1 lower. Heights of 5 and 3.5 fit, 5 and
                // 4.2 do not. The search does not stop at a hit, so the last one counts.
                for (const auto& cell : Field().GetFreeCells())
                    for (const auto side : Grid::Sides)
                    {
                        const auto* beyond = Grid::GetCell(cell->Center + side * (2 * Grid::GridStep));
                        if (!Grid::GetCell(cell->Center + side * Grid::GridStep) && beyond &&
                            cell->Center.Y - beyond->Center.Y > 1)
                            std::tie(edge, slope) = std::tuple(cell->Center, cell->Center + side * Grid::GridStep);
                    }
                // If nothing fitted, both points still have their equal default values, and the
                // test ends here instead of building at a meaningless place.
                ASSERT_NE(edge, slope);
                CapsuleManager::I->QuickBuild(EBuilding::EcoPlate, edge);
                player.Await("the first pedestal", [&] { return Grid::GetCell(edge)->Plate != nullptr; });
                PutHero(player, edge);

                Open(player, ESubScreen::ShopEconomy);
                player.Tap("#Works1");
                player.Tap("#SecondVariant");
                player.Wait(1);
                player.Look("Pedestals");
                TapWorld(player, slope);
                player.Tap(LocalText::Get("BaseBuild"));
                // The search chose this point because GetCell gave nothing there, so GetSetCell is
                // used until the pedestal stands. Afterwards GetCell finds it, as the wait for the
                // turret relies on.
                player.Await("the second", [&] { return Grid::GetSetCell(slope)->Plate != nullptr; });
                player.Look("Pedestal", 6);

                Open(player, ESubScreen::ShopDefence);
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Wait(1);
                CapsuleManager::I->MoveDummy(slope);
                player.Look("OnIt");
                player.Tap(LocalText::Get("BaseBuild"));
                player.Await("the turret", [&] { return Grid::GetCell(slope)->Building != nullptr; });
                player.Look("Raised", 3);
            }));
    }

    // Citizens hand it over the buildings around their store, and the hero takes dust from what he can't walk into.
    TEST_P(BaseWaysRoadTest, WhatIsHarvestedReachesAStoreThatOthersSurround)
    {
        constexpr auto load = ECollection::T1Energon;

        MakeSettler();
        Arrange([](Trelvane::Server::Profile& profile) { AddBuilding(profile, EBuilding::EcoConcentrator, -9, 1); });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                using Grid = GlobalGridController;
                constexpr float fromHome = 9, around = 7, outside = 5;

                AwaitLand(player);
                const auto& cells = PlayerLinks::GetTerraUnderPlayer()->GetFreeCells();
                // The first free cell more than 9 from home, so that the store stands clear of it.
                // If there is none, the check below stops before the iterator is read.
                const auto room = std::ranges::find_if(cells, [](const auto& cell)
                                                       { return Vector3::Distance(cell->Center, Home()) > fromHome; });
                ASSERT_NE(room, cells.end());
                // The place is copied, for the cell itself will be changed by the building put on
                // it.
                const auto store = (*room)->Center;
                CapsuleManager::I->QuickBuild(EBuilding::ZBox, store);
                player.Await("the store", [] { return !All(EBuilding::ZBox).empty(); });
                auto& neighbours = BuildingExt::GetView(*All(EBuilding::ZBox).front())->GetObject();
                // An obstacle of 7 by 7 hung on the box plays the part of the buildings around it:
                // nobody can walk up to the store itself. The wait gives the paths time to take it
                // in.
                neighbours.AddComponent<NavObstacle>().Size = {around, 2, around};
                player.Wait(2);

                const auto held = [] { return PlayerModel::I->Player->Collections.GetCollectionCount(load); };
                const int before = held();
                // The load falls beyond the store as seen from home. With home at X 0 and the
                // store at X 12 that is X 17, moved to walkable ground within 5. Whoever brings it
                // meets the obstacle first.
                TerraTriggerController::DropBox(Grid::GetNavMeshHit(store + (store - Home()).Unit() * outside, outside),
                                                {}, load, nullptr);
                player.Await("the load in the store", [&] { return held() > before; });

                const auto large = ServerComponentsExt::GetPosition(*All(EBuilding::EcoConcentrator).front());
                // The nanites are created at the very middle of a large building, a point the hero
                // can't walk to, so taking them must work from outside.
                TerraTriggerController::Create(ETerraTrigger::Nanits, large, 1);
                const auto swarm = []
                {
                    return TerraTriggerController::GetTriggersOnLand(PlayerLinks::PlayerMapPos(),
                                                                     ETerraTrigger::Nanits);
                };
                player.Await("nanites", [&] { return !swarm().empty(); });
                // The record is held apart from the trigger on the land, so it can still be read
                // after the trigger has been taken.
                const auto record = swarm().front()->Trigger;
                record->Stage = ETriggerStage::Danger;
                record->RT = 0;
                player.Wait(2);
                swarm().front()->Take();
                player.Await("the dust", [&] { return record->RT > 0; });
                player.Look("Dust");
            }));
    }

    // It comes on the second day, on land that is nobody's.
    TEST_P(BaseWaysRoadTest, TheMarketIsFoughtByNobodyAndGoesWithItsLand)
    {
        MakeSettler();
        MakeDeveloper();
        Arrange([](Trelvane::Server::Profile& profile) { profile.Player->Account.DaysInGame = 2; });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Looked up in the list of all buildings and not in the player's, since the land
                // is not his. Until the market is known this gives nullptr, and the trader below
                // passes that on, so the wait can simply ask again.
                const auto market = []
                {
                    const auto known = BuildingList::I().Model->GetBuildings(EBuilding::TerraMarket);
                    return known.empty() ? nullptr : BuildingExt::GetView(*known.front());
                };
                const auto trader = [&]
                { return market() ? market()->GetComponent<TerraMarketController>()->Marketer.Get() : nullptr; };
                AwaitLand(player);
                player.Await("the trader", trader);
                // Time for a fight to begin if somebody wanted one; checked at once, peace would
                // prove little.
                player.Wait(3);
                EXPECT_FALSE(trader()->IsInBattleMode);
                const auto land = market()->Building->GetMapPos();
                // The land must still be free here. If it were already taken, the wait after the
                // capture would end at once and show nothing.
                ASSERT_FALSE(ServerComponentsExt::GetTerra(land)->Data->ITC);
                // The capture is sent straight to the server, without flags. What matters here is
                // only that the market changes to the player's side after its land.
                ServerController::Game->SendCaptureTerra(PlayerModel::Id(), land);
                player.Await("the market's land", [&] { return ServerComponentsExt::GetTerra(land)->Data->ITC; });
                player.Await("the market", [&] { return market()->Person->GetEFraction() == EFraction::Player; });
            }));
    }

    TEST_P(BaseWaysRoadTest, TheTurretOfAnOldFortStandsAgain)
    {
        MakeSettler();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                auto& terra = profile.Map->Edit();
                const auto home = terra.GetCentrPos();
                // The terra in the next column and the same row: with home at (5, 4) it is
                // Maps[6][4]. It is made the player's own, so the hero can use the fort there.
                auto& beside = *terra.Map.Maps.at(static_cast<size_t>(home.X) + 1).at(static_cast<size_t>(home.Y));
                beside.SetId("0-0-0-0_C4_4");
                beside.SetOwner(&*profile.Player);
                profile.Map->EditHolding().Counters.TerraForce = 3;
            });
        // Every visit begins this way, as each entry has to find the spot anew. The result may be
        // null, so the callers check it before use.
        const auto goThere = [](ScriptedPlayer& player) -> TerraBuildingInstancer*
        {
            const auto middle = Home() + Vector3{30, 0, 0};
            PutHero(player, middle);
            player.Await("the land beside", [] { return PlayerLinks::GetTerraUnderPlayer()->Data->ITC; });
            player.Wait(2);
            return PlayerLinks::GetTerraUnderPlayer()->GetComponentBelow<TerraBuildingInstancer>(true);
        };
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                const Link spot = goThere(player);
                ASSERT_TRUE(spot);
                EXPECT_FALSE(spot->Build);
                // Remembered before the turret is there, to be compared after the recount: the
                // fort's turret must add nothing to the player's rating.
                const int power = PlayerModel::I->Player->Rating.TerraCP.Value;
                PutHero(player, spot->GetTransform().Position() + Vector3{0, 0, -4});
                Open(player, ESubScreen::OuterRestore);
                player.Look("Fort", 2);
                TapWorld(player, spot->GetTransform().Position() + Vector3::Up);
                player.Await(LocalText::Get("BaseTapPrice"));
                player.Tap("#FloatButton(Clone)");
                player.Await("the turret", [&] { return spot->Build; });
                player.Look("FortArmed", 3);
                BuildingList::I().CalcCP();                                     // as with the next building
                EXPECT_EQ(PlayerModel::I->Player->Rating.TerraCP.Value, power); // the server knows no such turret
                // Most of its HP is taken and bought back with gold. Repair must work even for a
                // turret that the rating leaves out.
                spot->Build->Damage(0.7F);
                spot->Build->RepairByGold(*PlayerModel::I->Player);
                EXPECT_TRUE(spot->Build->Building->IsMaxHP());
            }));
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                const Link spot = goThere(player);
                ASSERT_TRUE(spot && spot->Build);
                player.Look("FortKept");
                // Killed in the second visit, so that the third can tell a turret that was kept
                // from one that simply comes back on each entry.
                spot->Build->Person->Death(nullptr, false);
                player.Await("its end", [&] { return !spot->Build; });
            }));
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                const Link spot = goThere(player);
                EXPECT_TRUE(spot && !spot->Build) << "he may have built something else there";
            }));
    }

    // The tests above are TEST_P and need a parameter to run at all; this line is where the suite
    // is given its way of playing.
    WALK(BaseWaysRoadTest, Once)
}
