/*
 * Plays whole visits to a land through a test client and checks what entering, leaving and coming
 * back do to the map, the hero and his purse. A test usually logs a player in, bends the stored
 * profile with Arrange so that a rare state holds at once, sends one or more requests, and then
 * reads the profile, the map or the events the client received. Because Arrange works on the
 * server's state and the requests go through its handlers, the order within a test matters: state
 * first, request next, reading last. Several tests also destroy and restart the server or move the
 * clock, to tell stored state from live state and absence from play.
 */
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/rewards/WinResult.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/Location.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "server/ServerTest.h"
#include "server/maps/Maps.h"

namespace Trelvane::Server
{
    namespace
    {
        // Adds to the server fixture only what several of these tests share: where the hero
        // stands, a won land, and a claim for money.
        class EnteringTest : public ServerTest
        {
        protected:
            // Reads the first player of the client's current map, so the client must be on a map.
            // The position is returned by value and stays usable after that map has been left or
            // replaced.
            TerraPos StartOf(TestClient& client) { return MapOf(client)->Players.front()->StartPosition; }

            // Makes the land won without playing it. It only sets the progress: nothing is paid
            // and the hero stays where he is until the test sends a request that leaves the land
            // or takes the bonus.
            void ReachTheTarget(TestClient& client)
            {
                Arrange(client,
                        [](Profile& profile)
                        {
                            auto& targets = *profile.Map->EditHolding().Targets;
                            // The three kinds of progress are filled together, so the land counts
                            // as won whichever of them its mission asks for.
                            targets.TargetMain = targets.TargetSave = targets.TargetExplore =
                                PlayerTargets::MaxProgress;
                            targets.FinishDay = 1;
                        });
            }

            // Hands back the server's answer instead of asserting on it, because the callers
            // expect refusals as well as success. An Ok does not mean that the full sum was paid,
            // so the purse must be compared separately.
            EErrorCode ClaimGold(TestClient& client, int gold, ECurrency currency = ECurrency::Gold)
            {
                return Ask(client, OperationCode::ChangeCurrency,
                           {{ToNumber(EParameterCode::CurrencyValue), gold},
                            {ToNumber(EParameterCode::CurrencyType), ToNumber(currency)}});
            }
        };
    }

    // A bunker is a matter of chance, so maps are made until one has it, 40 at the most. Each map
    // on the way is also checked to have no more than one.
    TEST_F(EnteringTest, LandWithABunkerComesUp)
    {
        auto& ann = PlayOnMap("Ann");
        bool isFound = false;
        for (int maps = 0; maps < 40 && !isFound; ++maps)
            Arrange(ann,
                    [&](Profile& profile)
                    {
                        // MakeMap answers with something that is false on success. An ASSERT
                        // inside a lambda leaves only the lambda, so after a failure here the loop
                        // still goes on to the next map.
                        ASSERT_FALSE(MakeMap(profile, ELocation::L5Kovcheg5, ETask::None));
                        const auto bunkers = profile.Map->Edit().Map.GetTerras(
                            [](const auto& cell) { return cell.GetSpecialTerraType() == ESpecialTerra::Bunker; });
                        EXPECT_LE(bunkers.size(), 1u);
                        isFound = !bunkers.empty();
                    });
        EXPECT_TRUE(isFound);
    }

    // Where no piece fits, all that lies behind it is cut off.
    TEST_F(EnteringTest, ASmallMapLacksFewLands)
    {
        auto& ann = PlayOnMap("Ann");
        // Each place is paired with the least number of cells that a map of it may have: 8 for the
        // players' one, 32 for the other. A hundred maps of each are made, since a single one
        // could be large by luck.
        for (const auto& [place, least] : {std::pair{ELocation::L5KovchegPlayers, 8U}, {ELocation::L5Kovcheg5, 32U}})
            for (int maps = 0; maps < 100; ++maps)
                Arrange(ann,
                        [&](Profile& profile)
                        {
                            ASSERT_FALSE(MakeMap(profile, place, ETask::None));
                            // The filter accepts each cell, so the size of the result is the
                            // number of cells on the map.
                            EXPECT_GE(profile.Map->Peek()->Map.GetTerras([](const auto&) { return true; }).size(),
                                      least);
                        });
    }

    // Gathers the bosses of 20 maps in one set, while on each map it checks that the cells a boss
    // owns are castles.
    TEST_F(EnteringTest, ChampionsLiveInTheCastlesOfAGreatLocation)
    {
        auto& ann = PlayOnMap("Ann");
        std::set<EMob> met;
        for (int maps = 0; maps < 20; ++maps)
            Arrange(ann,
                    [&](Profile& profile)
                    {
                        // The league is set before the map is made, as the map is made for the
                        // hero as he is at that moment.
                        profile.Player->GetCurrentCharacter()->League = 2;
                        ASSERT_FALSE(MakeMap(profile, ELocation::L5Edem, ETask::None));
                        const auto& map = *profile.Map->Peek();
                        for (const auto& boss : map.Bosses)
                        {
                            met.insert(boss->Id);
                            // The cells are looked up by the boss's owner id, the same way in
                            // which a player's cells are tied to him.
                            for (const auto& cell : map.Map.GetTerras(boss->GetIdOwner()))
                                EXPECT_EQ(cell->GetSpecialTerraType(), ESpecialTerra::Castle);
                        }
                    });
        // Comparing whole sets asks for two things at once: both bosses must have turned up within
        // the 20 maps, and no third one may have.
        EXPECT_EQ(met, (std::set{EMob::BossBaron, EMob::BossIroncon}));
    }

    // Changes the land, destroys the server and logs in anew, so that what is found afterwards can
    // only come from what was stored.
    TEST_F(EnteringTest, TheMapIsMadeOnceAndFoundAgainAfterARestart)
    {
        auto& ann = PlayOnMap("Ann");
        // The map from the event is held by this reference over the restart, so it can be compared
        // with the one that is loaded later.
        const auto first = ann.Event<Ref<BaseTerra>>(EventCode::LoadMap);
        ASSERT_TRUE(first);
        const auto start = PositionExt::GetMapPos(StartOf(ann));
        EXPECT_EQ(first->_id, ProfileOf(ann).CurrentTerra);
        EXPECT_EQ(first->Map.GetTerra(start)->Owner, ProfileOf(ann)._id);
        EXPECT_TRUE(std::ranges::any_of(first->Buildings.Buildings, [](const auto& b) { return b->IsLanding(); }));
        // Read before the restart and compared at the end: loading a map that exists already must
        // not pay or cost anything.
        const int gold = Money(ann);
        // Marks the node at path "3,1" of the start cell as deleted. The same path is the key
        // under which the change is looked for after the restart.
        const TerraChangeCommand rock{start, "3,1", nullptr, MakeRef<ChangedTerraNode>(ETerraNodeChange::Del)};
        ASSERT_EQ(AskWith(ann, OperationCode::TerraChange, rock), EErrorCode::Ok);

        Server.reset();
        Start();
        // The restarted server knows nothing of the old connection, so a new client logs in and is
        // used from here on.
        auto& again = Connect();
        ASSERT_EQ(Login(again, "Ann", "password"), EErrorCode::Ok);
        // A made-up id is refused; the request below succeeds with the id that the profile holds
        // as its current land.
        EXPECT_EQ(AskWith(again, OperationCode::GetTerra, GetTerraCommand{"another"}), EErrorCode::OperationFailed);
        ASSERT_EQ(AskWith(again, OperationCode::GetTerra, GetTerraCommand{first->_id}), EErrorCode::Ok);
        const auto second = again.Event<Ref<BaseTerra>>(EventCode::LoadMap);
        EXPECT_EQ(second->Buildings.Buildings.size(), first->Buildings.Buildings.size());
        EXPECT_TRUE(second->Map.GetTerra(start)->Changes->Changes.TryGet("3,1"));
        EXPECT_EQ(Money(again), gold);
    }

    // Lets the same two hours pass three times: while she plays, while she is away before any wave
    // has come, and while she is away after one. Only the last may cost her buildings.
    TEST_F(EnteringTest, OnlyWhoWasAwayLosesBuildingsAtTheNextEntrance)
    {
        // A pointer and not a reference, because comeBack puts a new connection in its place. The
        // lambdas capture it by reference and so use whichever client is the current one.
        auto* ann = &PlayOnMap("Ann");
        Arrange(*ann,
                [](Profile& profile)
                {
                    // A copy of an existing building brings valid values along; only its kind and
                    // its place are changed. Moving it by 6 keeps it from standing on the
                    // original.
                    auto turret = MakeRef<Building>(*profile.Map->Peek()->Buildings.Buildings.front());
                    turret->Id = EBuilding::DTurret;
                    turret->X += 6;
                    profile.Map->EditBuildings().Buildings.push_back(turret);
                    profile.Map->EditHolding().Reverse.Total = 1;
                });
        // Sums the health of the buildings on the map as it is now. A damaged building and a
        // vanished one both lower the sum; walls lie in a list of their own and are not counted.
        const auto health = [&]
        {
            float sum = 0;
            const auto map = MapOf(*ann);
            for (const auto& building : map->Buildings.Buildings)
                sum += building->HP;
            return sum;
        };
        const float whole = health();
        // Asks the running server for the stored time of her last presence. The lookup is made
        // anew at each call, so it can be polled.
        const auto lastHere = [&]
        { return Server->In().Profiles.Get(ProfileOf(*ann)._id)->Player->Account.LastExitGame; };
        // Restarts the server, logs in again and enters the land she had. If the server was
        // destroyed earlier by the test, the reset here does nothing.
        const auto comeBack = [&]
        {
            Server.reset();
            Start();
            ann = &Connect();
            ASSERT_EQ(Login(*ann, "Ann", "password"), EErrorCode::Ok);
            ASSERT_EQ(AskWith(*ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(*ann).CurrentTerra}),
                      EErrorCode::Ok);
        };

        Pass(2 * Times::Hour); // of play without an attack
        // While she is connected the server keeps renewing this time. The restart has to wait for
        // it, or the two hours of play would look like two hours of absence.
        ASSERT_TRUE(Until([&] { return lastHere() > Times::Now - Times::Minute; }));
        comeBack();
        EXPECT_EQ(health(), whole);
        EXPECT_FALSE(MapOf(*ann)->Players.front()->Reverse.LastOfflineAttak);

        Arrange(*ann, [](Profile& profile) { profile.Map->EditHolding().Reverse.Total = 0; });
        // Here the server goes first and the clock moves afterwards, so the two hours pass without
        // her. In the first round the order was the other way about.
        Server.reset();
        Pass(2 * Times::Hour);
        comeBack();
        EXPECT_EQ(health(), whole) << "the first wave waits for her word";
        // With one wave behind her, the next absence is open to attacks; with 0 the same absence
        // cost nothing.
        Arrange(*ann, [](Profile& profile) { profile.Map->EditHolding().Reverse.Total = 1; });

        Arrange(*ann,
                [](Profile& profile)
                {
                    auto piece = MakeRef<Building>(*profile.Map->Peek()->Buildings.Buildings.front());
                    piece->Id = EBuilding::Wall;
                    piece->X += 12;
                    // The whole list is replaced by this single piece, so an empty list afterwards
                    // shows that the piece without posts was removed.
                    profile.Map->EditBuildings().Walls = {piece}; // as when both its posts have fallen
                });
        Server.reset();
        Pass(2 * Times::Hour);
        comeBack();
        EXPECT_TRUE(MapOf(*ann)->Buildings.Walls.empty());
        EXPECT_LT(health(), whole);
        EXPECT_TRUE(MapOf(*ann)->Players.front()->Reverse.LastOfflineAttak);
    }

    // Puts an attack 30 seconds into the past and enters the same land again. An attack she has
    // not been shown must be moved into the future, one she has been shown must not.
    TEST_F(EnteringTest, WhoComesBackIsWarnedOfAnAttackUnlessHeHasBeenAlready)
    {
        auto& ann = PlayOnMap("Ann");
        for (const auto status : {EReverseAttackState::New, EReverseAttackState::Shown})
        {
            Arrange(ann,
                    [=](Profile& profile)
                    {
                        auto& reverse = profile.Map->EditHolding().Reverse;
                        reverse.Total = 1;
                        reverse.LastEnd = Times::Now;
                        // Guards the next lines: growing an empty list to one entry would add an
                        // empty reference, which is then written through.
                        ASSERT_FALSE(reverse.Attacks.empty());
                        reverse.Attacks.resize(1);
                        reverse.Attacks[0]->Type = EReverseAttack::Small;
                        reverse.Attacks[0]->Status = status;
                        reverse.Attacks[0]->Time = Times::Now - 30;
                    });
            // The id of the current land is sent, so this enters the land that was just arranged
            // and does not make a new one.
            ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}),
                      EErrorCode::Ok);
            const auto attacks = MapOf(ann)->Players.front()->Reverse.Attacks;
            ASSERT_FALSE(attacks.empty());
            // One comparison serves both rounds. For New the time must lie more than 60 seconds
            // ahead, so both sides are true; for Shown both must be false.
            EXPECT_EQ(attacks[0]->Time > Times::After(60), status == EReverseAttackState::New);
        }
    }

    // Leaves the location unfinished, then finished by flying on, then finished by ending the
    // game, and follows the count of wins: 0, then 1, then 2.
    TEST_F(EnteringTest, OnlyAFinishedLocationPaysAndNoNewMapTakesTheArmourOrRepeatsTheGift)
    {
        auto& ann = PlayOnMap("Ann");
        const auto location = MapOf(ann)->Location;
        const int gold = Money(ann);
        // The name marks the armour, so that it can be recognised after new maps have been made.
        Arrange(ann, [](Profile& profile) { profile.Player->GetCurrentCharacter()->Equipment->Armor->Name = "Own"; });
        // Ending an unfinished game is allowed and answers Ok; it just counts no win. The day's
        // report is refused once she has left.
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Locations->Get(location)->Count, 0);
        EXPECT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::OperationFailed);

        // This command names a location instead of the id of the current land, and so asks for a
        // new map.
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{"", location}), EErrorCode::Ok);
        EXPECT_EQ(Money(ann), gold);
        EXPECT_TRUE(ProfileOf(ann).Characters[0]->Equipment->Armor->Name == "Own" || // no worse than the beginner's
                    std::ranges::any_of(InventoryOf(ann).Equipments, [](auto& e) { return e.second->Name == "Own"; }));
        const auto win = [&]
        {
            // Old events are dropped first, so a WinResult read later must belong to this win and
            // not to an earlier one.
            ann.Events.clear();
            ReachTheTarget(ann);
        };
        win();
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{"", location}), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Locations->Get(location)->Count, 1) << "she has flown on without finishing it";
        EXPECT_EQ(ann.Event<WinResult>(EventCode::WinResult).Location, location);
        win();
        // The second command comes when the win has been settled already. The count goes from 1 to
        // 2 and not to 3, so a repeated request pays nothing more.
        for (int repeat = 0; repeat < 2; ++repeat)
            ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Locations->Get(location)->Count, 2);
        EXPECT_EQ(ann.Event<WinResult>(EventCode::WinResult).Location, location);
    }

    // Raises the hero before he enters his land, and expects entering to lift both him and the map
    // into the league he has earned.
    TEST_F(EnteringTest, AHeroEntersTheLeagueThatIsOpenToHimAndLearnsOn)
    {
        auto& ann = Play("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Characters[0]->Level = 24;
                    profile.Player->Results.TotalCitizensCount = 1000; // enough for the second league, not the third
                });
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}), EErrorCode::Ok);
        // Leagues count from 0, so 1 is the second league. Level 24 and 1000 citizens reach it.
        EXPECT_EQ(ProfileOf(ann).Characters[0]->League, 1);
        EXPECT_EQ(MapOf(ann)->League, 1);
    }

    // Follows two kinds of goods over several flights. What was left over on a land stays behind,
    // while what came with its victory is there on the next one, and only there.
    TEST_F(EnteringTest, KitsAndDronesThatCameWithAVictoryAreForTheNextLand)
    {
        constexpr auto kit = EBonus::ZStorage;
        constexpr int drones = 1001; // the second prize of that task

        auto& ann = PlayOnMap("Ann");
        // Flies to a new land and tells how many kits the hero has on arrival. Lives are set to 2
        // before each flight, so that the flights themselves cannot use them up.
        const auto kitsOfNextLand = [&]
        {
            Arrange(ann, [](Profile& profile) { profile.Player->Currencies.SetLifes(2); });
            EXPECT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}),
                      EErrorCode::Ok);
            return ProfileOf(ann).Bonuses.Count(kit);
        };
        kitsOfNextLand();
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.Add(kit, 5); }); // that she does not use here
        ReachTheTarget(ann);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        // The 5 unused kits lapse with the land and the 2 counted here came with the victory. A 7
        // would mean that the old ones had travelled along.
        EXPECT_EQ(kitsOfNextLand(), 2);
        const int usual = Money(ann, ECurrency::DronYellow);
        Arrange(ann, [](Profile& profile) { profile.Map->EditHolding().Targets->LocationTask = ETask::Main_6; });
        ReachTheTarget(ann);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        // The 2 kits were for one land only, and the victory with this task brings drones instead:
        // 1001 on top of the usual number.
        EXPECT_EQ(kitsOfNextLand(), 0);
        EXPECT_EQ(Money(ann, ECurrency::DronYellow), usual + drones);
        // A flight without a victory in between: the 1001 drones are gone again and only the usual
        // number is left.
        kitsOfNextLand();
        EXPECT_EQ(Money(ann, ECurrency::DronYellow), usual);
    }

    // The kit or the drones lie in his bag already, or he has not fetched them before he gives the land up.
    TEST_F(EnteringTest, PrizesOfTheMissionThatAreForTheNextLandAreKeptHoweverHeLeaves)
    {
        constexpr int drones = 1001, spent = 100;

        auto& ann = PlayOnMap("Ann");
        // Flies to a new land, sets there the task whose prize is drones, and tells how many
        // drones he has. The task is set after landing, so it belongs to the victory that follows.
        const auto dronesOfNextLand = [&]
        {
            Arrange(ann, [](Profile& profile) { profile.Player->Currencies.SetLifes(2); });
            EXPECT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}),
                      EErrorCode::Ok);
            Arrange(ann, [](Profile& profile) { profile.Map->EditHolding().Targets->LocationTask = ETask::Main_6; });
            return Money(ann, ECurrency::DronYellow);
        };
        const int usual = dronesOfNextLand();
        ReachTheTarget(ann);
        // The bonus is taken while he is still on the land, so the drones are in his bag before he
        // leaves.
        ASSERT_EQ(Command(ann, EServerCommand::TakeLocationBonus), EErrorCode::Ok);
        ASSERT_EQ(Money(ann, ECurrency::DronYellow), usual + drones);
        // Takes away the usual drones and 100 more. Of usual + 1001 there remain 901, and the next
        // land must show usual + 901: the unspent part of the prize travels, the spent part is not
        // given back.
        Give(ann, ECurrency::DronYellow, -usual - spent);
        EXPECT_EQ(dronesOfNextLand(), usual + drones - spent) << "what he has used stays used";

        Arrange(ann,
                [](Profile& profile)
                {
                    auto& targets = *profile.Map->EditHolding().Targets;
                    const auto& location = profile.Map->Peek()->GetLocation();
                    // Three quarters of the target are reached, then he flies off without fetching
                    // the prize. The count is multiplied by 3 before it is divided, since 3 / 4 in
                    // whole numbers would be 0.
                    targets.AddProgress(location.GetTargetGroup(), targets.GetTargetCount(location) * 3 / 4);
                });
        EXPECT_EQ(dronesOfNextLand(), usual + drones);
        // No progress was made on this land, so the prize of the last one is not handed out a
        // second time.
        EXPECT_EQ(dronesOfNextLand(), usual);
    }

    // The planet's page marks the mission that he has just won as the next one until he has left.
    TEST_F(EnteringTest, WhoLandsAgainOnAWonPlaceGetsTheNextMission)
    {
        auto& ann = PlayOnMap("Ann");
        // Asks for a mission on the same place and returns the one that the new map really has,
        // which need not be the one asked for.
        const auto land = [&](ETask task)
        {
            Arrange(ann, [](Profile& profile) { profile.Player->Currencies.SetLifes(2); });
            GetTerraCommand command{"", ELocation::L5Kovcheg1};
            command.Task = task;
            EXPECT_EQ(AskWith(ann, OperationCode::GetTerra, command), EErrorCode::Ok);
            return MapOf(ann)->Players.front()->Targets->LocationTask;
        };
        // With None the choice is left to the server, and its answer is the mission to be won.
        const auto first = land(ETask::None);
        ReachTheTarget(ann);
        // Asks for the mission just won, and must get a later one. Missions are compared by their
        // enum values, which rise in the order of play.
        const auto second = land(first);
        EXPECT_GT(second, first);
        // This time nothing was won on the land he leaves, so the very same request is taken as it
        // stands.
        EXPECT_EQ(land(first), first) << "now he chooses it again";
    }

    // Wins, removes the only hero and makes another one. The win must survive the time in which
    // nobody is there to receive it.
    TEST_F(EnteringTest, AWonLandWaitsForTheNextHeroOfWhoHasSentHisLastOneAway)
    {
        auto& ann = PlayOnMap("Ann");
        ReachTheTarget(ann);
        ASSERT_EQ(Ask(ann, OperationCode::RemoveCharacter, {{Key::Name, "Ann"}}), EErrorCode::Ok);
        // Without a hero the command is refused, and the refusal must not use up the win, which is
        // paid to Eve two steps later.
        EXPECT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::CharacterNotSelect);
        ASSERT_EQ(CreateHero(ann, "Eve"), EErrorCode::Ok);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<WinResult>(EventCode::WinResult).Location, ProfileOf(ann).Locations->CurrentLocation);
    }

    // Completes one goal on the land and expects its prizes, a lootbox and some pieces, when the
    // game is ended there.
    TEST_F(EnteringTest, AReachedGoalPaysWhenTheMapIsLeft)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    auto& goals = *profile.Map->EditHolding().Goals;
                    // The amount is far beyond what a goal needs, so that it is certainly
                    // completed whichever goal comes first.
                    goals.Complete(goals.Goals.front()->Id, 1'000'000);
                });
        // Adds up the counts of all unlock bonuses, as it does not matter here which of them were
        // given.
        const auto pieces = [&]
        {
            int count = 0;
            for (const auto& held : ProfileOf(ann).Unlock.Bonuses)
                count += held.Count;
            return count;
        };
        const int boxes = ProfileOf(ann).Lootboxes;
        ASSERT_EQ(pieces(), 0);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Lootboxes, boxes + 1);
        EXPECT_GT(pieces(), 0);
    }

    // Leaves with three orders that are still on their way. The two for the hero himself must
    // arrive, and the ally may stay behind.
    TEST_F(EnteringTest, WhatHeHasOrderedForHimselfComesWithHimFromTheMap)
    {
        auto& ann = PlayOnMap("Ann");
        const auto& element = *BaseElementTypes::ElementsTypesList().front();
        const auto find = PlayerCollectionTypes::GetRandom(1).Id;
        Arrange(ann,
                [&](Profile& profile)
                {
                    auto& slots = profile.Map->EditHolding().Slots.Slots;
                    const auto order = [&](EOrderType type, const AnyItem& item)
                    {
                        // The delivery time lies 9999 seconds ahead, so nothing can have arrived
                        // by itself before he leaves.
                        const auto ordered = MakeRef<OrderItemResult>(OrderItemResult{item, type, Times::After(9999)});
                        slots.push_back(MakeRef<PlayerSlot>(PlayerSlot{.Order = ordered}));
                    };
                    // The order names the element by its trigger, while the inventory is searched
                    // by its id. Both are taken from the same element, or the count below would
                    // watch the wrong one.
                    order(EOrderType::Element, {element.Trigger, 7});
                    order(EOrderType::Collection, {find, 5});
                    order(EOrderType::Ally, {EMob::AllyDroidX1, 3}); // who stays on the land
                });
        const auto elements = [&] { return InventoryOf(ann).GetElementForce(element._id)->Quantity; };
        const int held = elements(), found = ProfileOf(ann).Collections.GetCollectionCount(find);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        EXPECT_EQ(elements(), held + 7);
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(find), found + 5);
    }

    // Leaves full buildings and finished hunts behind without collecting them, and expects their
    // yield in the profile after the game has been ended.
    TEST_F(EnteringTest, WhatWaitsOnTheLandComesWithHimFromTheMap)
    {
        auto& ann = PlayOnMap("Ann");
        const auto find = PlayerCollectionTypes::GetRandom(1).Id;
        Arrange(ann,
                [&](Profile& profile)
                {
                    const auto build = [&](EBuilding id)
                    {
                        const auto building = MakeRef<Building>();
                        building->Id = id;
                        building->Owner = profile.Player->_id;
                        // Its own number serves as its place, so buildings of different kinds do
                        // not stand on each other.
                        building->X = ToNumber(id);
                        profile.Map->EditBuildings().Add(building);
                        return building;
                    };
                    build(EBuilding::TacticRadar)->SetEnergy(700);
                    const auto greenhouse = build(EBuilding::STeplica);
                    // The building keeps the kind of find it grows as a float in this field, hence
                    // the cast from the enum.
                    greenhouse->SetSynergyAlternative(static_cast<float>(ToNumber(find)));
                    greenhouse->Effects().Last = Times::After(1000); // still at work
                    auto& holding = profile.Map->EditHolding();
                    // The land's own tasks are removed, so any lootbox counted below can only come
                    // from the two hunts.
                    holding.Dayliks->Dayliks.clear();
                    for (int i = 0; i < 2; ++i)
                    {
                        const auto hunt = MakeRef<Daylik>(ETask::Hunting, EDuration::Long);
                        // Each hunt has its 3 of 3, yet both would be paid with the same three.
                        // Only one may be settled, so one lootbox is added and not two.
                        hunt->Tasks = {{.Count = 3, .Current = 3}};
                        hunt->State = EDaylikState::Completed;
                        hunt->InitBaseLoot(holding);
                        holding.Dayliks->Dayliks.push_back(hunt);
                    }
                });
        const auto before = ProfileOf(ann);
        ASSERT_EQ(Command(ann, EServerCommand::EndOfGame), EErrorCode::Ok);
        const auto after = ProfileOf(ann);
        // At least 700, the energy of the radar, has to come. The bound is open upwards because
        // leaving may bring other gold too.
        EXPECT_GE(after.Currencies.Gold, before.Currencies.Gold + 700);
        EXPECT_GE(after.Collections.GetCollectionCount(find), before.Collections.GetCollectionCount(find) + 5);
        EXPECT_EQ(after.Lootboxes, before.Lootboxes + 1) << "one hunt of three does not pay for two";
    }

    // The account named boss flies to each known location in turn and keeps its lives. Ann is
    // refused at three of those places.
    TEST_F(EnteringTest, ADeveloperJumpsToAnyPlaceForNothingAndNobodyElseDoes)
    {
        auto& boss = PlayOnMap("boss");
        const int lifes = ProfileOf(boss).Currencies.GetLifes();
        for (const auto& [id, location] : LocationTypeData::Locations())
        {
            // Adds the name of the place to any failure in the loop, which would otherwise look
            // the same for each of them.
            SCOPED_TRACE(NameOf(id));
            ASSERT_EQ(AskWith(boss, OperationCode::GetTerra, GetTerraCommand{"", id}), EErrorCode::Ok);
            EXPECT_EQ(MapOf(boss)->Location, id);
        }
        EXPECT_EQ(ProfileOf(boss).Currencies.GetLifes(), lifes);

        auto& ann = PlayOnMap("Ann");
        for (const auto id : {ELocation::L5Edem, ELocation::S5Boss, ELocation::V1Test})
            EXPECT_NE(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{"", id}), EErrorCode::Ok) << NameOf(id);
    }

    // Fills the allowance for won places to the brim, then wins one more. Both ways to the prize
    // answer Ok but pay nothing, and each sends a message.
    TEST_F(EnteringTest, WhoHasWonTooManyPlacesLeavesTheNextUnpaidAndIsTold)
    {
        constexpr int most = 12;

        auto& ann = PlayOnMap("Ann");
        // Used equals Store and the time is now, so no part of the allowance has had time to come
        // back.
        Arrange(ann,
                [](Profile& profile) { profile.Ledger->Places = {.Used = most, .At = Times::Now, .Store = most}; });
        ReachTheTarget(ann);
        // Read before the loop, because ending the game takes her off the map.
        const auto location = MapOf(ann)->Location;
        const int gold = ProfileOf(ann).Currencies.GetMoney(ECurrency::Gold);
        // The order matters: taking the bonus leaves her on the land, ending the game does not.
        // The events are cleared each time, so each way has to send its own message.
        for (const auto way : {EServerCommand::TakeLocationBonus, EServerCommand::EndOfGame})
        {
            ann.Events.clear();
            EXPECT_EQ(Command(ann, way), EErrorCode::Ok);
            EXPECT_EQ(ProfileOf(ann).Locations->Get(location)->Count, 0);
            EXPECT_EQ(ProfileOf(ann).Currencies.GetMoney(ECurrency::Gold), gold);
            EXPECT_FALSE(ann.Event<InfoMessage>(EventCode::Info).Message.empty());
        }
    }

    // Tells refusals from short payments: a claim off the map, too large, or in crystals is
    // denied, while one beyond the allowance answers Ok and is cut.
    TEST_F(EnteringTest, ClaimsArePaidOnAMapOnlyAndWithinTheAllowance)
    {
        EXPECT_EQ(ClaimGold(Play("Bob"), 100), EErrorCode::OperationDenied);
        auto& ann = PlayOnMap("Ann");
        const int before = Money(ann);
        EXPECT_EQ(ClaimGold(ann, 5000), EErrorCode::OperationDenied);
        EXPECT_EQ(ClaimGold(ann, 1, ECurrency::Crystal), EErrorCode::OperationDenied);
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(ClaimGold(ann, 4000), EErrorCode::Ok);
        // Five claims of 4000 ask for 20,000, but only about 7500 is paid. The margin leaves room
        // for what comes back while the test runs.
        EXPECT_NEAR(Money(ann) - before, 7500, 200);
        Pass(1000);
        EXPECT_EQ(ClaimGold(ann, 4000), EErrorCode::Ok);
        // After 1000 seconds about 3300 more is paid, 10,800 less 7500, and not the whole 4000:
        // the allowance has refilled only in part.
        EXPECT_NEAR(Money(ann) - before, 10'800, 300);
    }

    // Harvests one plant five times: once when planted, once after a full growth, once after a
    // shorter wait and twice after hurrying it. A harvest in between is refused.
    TEST_F(EnteringTest, APlantGivesOnceUntilItHasGrownAgain)
    {
        auto& ann = PlayOnMap("Ann");
        TerraTrigger plant;
        plant.P = StartOf(ann);
        plant.Type = ETerraTrigger::Plant;
        // The second value of the enum is taken, a find that really exists. The same request is
        // sent for each harvest.
        const TakeTriggerCommand take{ValuesOf<ECollection>()[1], plant.P};
        const int held = ProfileOf(ann).Collections.GetCollectionCount(take.Collection);
        ASSERT_EQ(AskWith(ann, OperationCode::TriggerAdd, plant), EErrorCode::Ok);
        EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::Ok);
        EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::OperationFailed);
        EXPECT_EQ(MapOf(ann)->Map.GetTerra(plant.P)->GetTrigger(plant.P)->Stage, ETriggerStage::Danger)
            << "it is no seedling again, which a tap would pull out";
        Pass(Times::TerraTriggerSeconds);
        EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::Ok);
        // The wait is 200 seconds short of a full growth and is enough all the same.
        Pass(Times::TerraTriggerSeconds - 200); // it grew on while its box lay there
        EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::Ok);
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.AddNoMore(EBonus::UskorTriggers, 2); });
        // The plant is named by its position packed into one whole number, since this request
        // carries a number as its target.
        const UseBonusRequest hurry{EBonus::UskorTriggers, plant.P.GetIntIdFromPos()};
        for (int use = 0; use < 2; ++use) // before the first box is at home
            ASSERT_EQ(AskWith(ann, OperationCode::UseBonus, hurry), EErrorCode::Ok);
        // Both hurries were used before anything was fetched, so two harvests must be waiting. A
        // third try finds nothing.
        for (int box = 0; box < 2; ++box)
            EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::Ok);
        EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::OperationFailed);
        // One, one, one and two harvests make 5. The refused tries in between must not have added
        // anything, and the day's report below has to agree.
        EXPECT_EQ(ProfileOf(ann).Collections.GetCollectionCount(take.Collection), held + 5);

        ASSERT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::Ok);
        EXPECT_EQ(ann.Event<DayReport>(EventCode::DayReport).Stats.Get(EWinResult::Collections), 5);
        EXPECT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::Ok) << "too early, by her clock";
        // The early request is accepted, but the day has not moved on and the last report is still
        // that of day 1.
        EXPECT_EQ(ann.Event<DayReport>(EventCode::DayReport).Day, 1);
        Pass(600);
        // No new request is sent here: once the time has passed, the report for day 2 has to
        // arrive by itself.
        EXPECT_TRUE(Until([&] { return ann.Event<DayReport>(EventCode::DayReport).Day == 2; }));
    }

    // It is a square, as far as he sees from anywhere in his metre.
    TEST_F(EnteringTest, WhatAHeroHasClearedAroundHimselfIsGoneInTheCornersToo)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Bonuses.AddNoMore(EBonus::BClearTriggers, 1);
                    // Sight of 5.3 metres sets how far the clearing reaches.
                    profile.Player->Characters[0]->CombatProfile->Common.Vision.V = 5.3F;
                });
        const auto hero = StartOf(ann);
        TerraTrigger corner, beyond;
        corner.Type = beyond.Type = ETerraTrigger::Plant;
        // This corner is about 7.1 metres away in a straight line, so a circle of 5.3 would miss
        // it. Along each axis it is only 5 away, so the square takes it in.
        corner.P = hero + TerraPos(-5, 0, 5);
        // With 8 metres along one axis this one lies outside the square, even with a whole metre
        // added for where in it he stands.
        beyond.P = hero + TerraPos(8, 0, 0);
        for (const auto& plant : {corner, beyond})
            ASSERT_EQ(AskWith(ann, OperationCode::TriggerAdd, plant), EErrorCode::Ok);
        const UseBonusRequest use{EBonus::BClearTriggers, hero.GetIntIdFromPos()};
        ASSERT_EQ(AskWith(ann, OperationCode::UseBonus, use), EErrorCode::Ok);
        const auto land = MapOf(ann);
        EXPECT_FALSE(land->Map.GetTerra(corner.P)->GetTrigger(corner.P));
        EXPECT_TRUE(land->Map.GetTerra(beyond.P)->GetTrigger(beyond.P));
    }

    // Runs the same steps for three kinds of finds: plant, take, and try again. The second try
    // must fail even for the kind that stays on the map.
    TEST_F(EnteringTest, AFindPaysByItsKindOnceAndOnlyAStorageStays)
    {
        struct Case
        {
            ETerraTrigger Type;
            ECurrency Pays;
            bool Stays;
        };
        auto& ann = PlayOnMap("Ann");
        TerraTrigger find;
        find.P = StartOf(ann);
        // All three are put on the same spot, so the one that stays comes last; the first two have
        // gone and left the place free.
        for (const auto [type, pays, stays] : {Case{ETerraTrigger::TerraGold, ECurrency::Gold, false},
                                               Case{ETerraTrigger::Crystall, ECurrency::Crystal, false},
                                               Case{ETerraTrigger::FallenSoldier, ECurrency::Gold, true}})
        {
            SCOPED_TRACE(NameOf(type));
            find.Type = type;
            const int before = Money(ann, pays);
            const TakeTriggerCommand take{ECollection::None, find.P};
            ASSERT_EQ(AskWith(ann, OperationCode::TriggerAdd, find), EErrorCode::Ok);
            EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::Ok);
            // Only that something was paid is checked, and in which currency, not how much.
            EXPECT_GT(Money(ann, pays), before);
            EXPECT_EQ(AskWith(ann, OperationCode::TriggerTake, take), EErrorCode::OperationFailed);
            const auto cell = MapOf(ann)->Map.GetTerra(PositionExt::GetMapPos(find.P));
            EXPECT_EQ(cell->GetTrigger(find.P) != nullptr, stays);
        }
    }

    // A client may plant them, and in the higher leagues drones sell for much.
    TEST_F(EnteringTest, StoragesPayNoMoreThanTheBattlesOfTheLand)
    {
        // These are constants, so lambdas without a capture can still read them.
        constexpr int league = 5, planted = 80, inARow = 10, battles = 30;
        constexpr auto red = ECurrency::DronRed;

        auto& ann = PlayOnMap("Ann");
        Arrange(ann, [](Profile& profile) { profile.Map->EditHolding().Counters.League = league; });
        const auto start = StartOf(ann);
        const int before = Money(ann, red);
        TerraTrigger storage;
        storage.Type = ETerraTrigger::Storage;
        // Takes whatever storage stands at the position held in storage, which the loop keeps
        // changing. After the loop it still points at the last one.
        const auto take = [&]
        { return AskWith(ann, OperationCode::TriggerTake, TakeTriggerCommand{ECollection::None, storage.P}); };
        for (int i = 0; i < planted; ++i)
        {
            storage.P = start;
            // Spreads the 80 storages over 8 rows of 10. Number 37, for example, stands 7 along x
            // and 3 along z from the start.
            storage.P.x += i % inARow;
            storage.P.z += i / inARow;
            EXPECT_EQ(AskWith(ann, OperationCode::TriggerAdd, storage), EErrorCode::Ok);
            EXPECT_EQ(take(), EErrorCode::Ok);
        }
        // The last storage is taken a second time and answers Ok, where an empty find would fail:
        // it was not emptied, and a message goes with the answer.
        EXPECT_EQ(take(), EErrorCode::Ok) << "it is still full";
        EXPECT_FALSE(ann.Event<InfoMessage>(EventCode::Info).Message.empty()) << "and she is told to come back";
        const auto holding = MapOf(ann)->Players.front();
        const int found = Money(ann, red) - before;
        EXPECT_GT(found, 0);
        // The drones are compared by worth: what was found, at the selling price of league 5, must
        // stay below 30 times the combat potential. The check above makes sure that the limit does
        // not simply pay nothing.
        EXPECT_LT(found * holding->Drons.GetDronType(red).GetSellPrice(league),
                  battles * holding->Counters.GetCombatPotential());
    }

    // Closes the first day with a report, lets things of several kinds happen, and asks again. The
    // second report may hold only what came in between.
    TEST_F(EnteringTest, TheDaysReportCountsWhatHasComeSinceTheLast)
    {
        auto& ann = PlayOnMap("Ann");
        Pass(600);
        ASSERT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::Ok);
        Pass(600);
        // The gold is for speeding up the two orders further down.
        Give(ann, ECurrency::Gold, 10'000);
        const auto* element = BaseElementTypes::ElementsTypesList().front();
        Arrange(ann,
                [&](Profile& profile)
                {
                    auto& slots = profile.Map->EditHolding().Slots;
                    // Raised on the first slot before it is copied, so the second slot gets the
                    // same values.
                    slots.Slots.at(0)->Delivery = slots.Slots.at(0)->Melt = 2;
                    slots.AddOrder(EOrderType::Ally, {EMob::AllyPrisoner, 3});
                    slots.Slots.push_back(MakeRef<PlayerSlot>(*slots.Slots.at(0)));
                    // The copy shares the order of the first slot. Clearing it here empties only
                    // the copy, and the element order then finds a free slot.
                    slots.Slots.back()->Order = nullptr;
                    slots.AddOrder(EOrderType::Element, {element->Trigger, 4});
                    profile.Map->EditHolding().Dayliks->Stata = {{.Id = ETask::KillMobs, .Sum = 5, .Day = 2}};
                });
        Pass(3600);
        // Both orders are brought in early by paying, so 3 allies and 4 elements have arrived by
        // the time of the report.
        for (const int slot : {1, 0})
            ASSERT_EQ(Ask(ann, OperationCode::BuySpeedUp, {{ToNumber(EParameterCode::Id), slot}}), EErrorCode::Ok);
        ASSERT_EQ(AskWith(ann, OperationCode::PersonKill,
                          PersonKillRequest{.Killed = EMob::MainPlayer, .Killer = EMob::BossBaron}),
                  EErrorCode::Ok);
        ASSERT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::Ok);
        const auto report = ann.Event<DayReport>(EventCode::DayReport);
        EXPECT_EQ(report.Stats.Get(EWinResult::Allies), 3);
        EXPECT_EQ(report.Stats.Get(EWinResult::Elements), 4);
        EXPECT_EQ(report.Stats.Get(EWinResult::Enemies), 0) << "his own fall is none";
        ASSERT_EQ(report.DayliksStata.size(), 1U);
        EXPECT_EQ(report.DayliksStata[0].Day, 2);
    }

    // Marks the same kind of cell to fall twice, once beside a plant with strength 1 and once with
    // strength 0, and looks whether the cell is still there.
    TEST_F(EnteringTest, LandBesideAPlantThatHoldsItDoesNotFall)
    {
        auto& ann = PlayOnMap("Ann");
        // Kept outside the lambdas, because the cell is chosen inside Arrange and looked for after
        // the time has passed.
        MapPos next;
        const auto hold = [&](float strength)
        {
            Arrange(ann,
                    [&](Profile& profile)
                    {
                        auto& map = profile.Map->Edit();
                        const auto around = map.Map.GetEnemyTerrasNearPlayer(profile.Id());
                        // The cell must be one that the map allows to fall, or it would stay in
                        // both rounds and prove nothing about the plant.
                        next =
                            (*std::ranges::find_if(around, [&](const auto& cell) { return map.CanBeDestroyed(*cell); }))
                                ->GetPosition();
                        map.TerrasForDestroy = {next};
                        auto plant = MakeRef<Building>(*map.Buildings.Buildings.front());
                        plant->Id = EBuilding::TacticPlant;
                        plant->E = nullptr;
                        plant->SetSynergyAlternative(strength);
                        map.Buildings.Buildings.push_back(plant);
                    });
            Pass(600);
            EXPECT_EQ(Ask(ann, OperationCode::GetDayReport), EErrorCode::Ok);
            // Takes the plant away again, so the second round has only its own. This relies on the
            // plant still being the last in the list.
            Arrange(ann, [](Profile& profile) { profile.Map->EditBuildings().Buildings.pop_back(); });
            // The form that may return null is needed here, since a fallen cell is no longer on
            // the map.
            return MapOf(ann)->Map.GetTerraOrNull(next) != nullptr;
        };
        EXPECT_TRUE(hold(1));
        EXPECT_FALSE(hold(0));
    }

    // Too large a size and a negative one are refused with different codes, and only the size that
    // passes is paid for.
    TEST_F(EnteringTest, DestroyingCostsDronesBySize)
    {
        auto& ann = PlayOnMap("Ann");
        const int drones = Money(ann, ECurrency::DronYellow);
        const auto destroy = [&](float size)
        { return AskWith(ann, OperationCode::Destroy, DestroyRequest(ETerraObject::RockBrown, size, {})); };
        EXPECT_EQ(destroy(50), EErrorCode::OperationFailed);
        EXPECT_EQ(destroy(-3), EErrorCode::OperationInvalid);
        EXPECT_EQ(destroy(1.5f), EErrorCode::Ok);
        // Over all three requests one drone is gone: size 1.5 costs one, and the two refused ones
        // cost nothing.
        EXPECT_EQ(Money(ann, ECurrency::DronYellow), drones - 1);
    }

    // Fills the land with 2000 changes, then sends two more: one to a node that has been changed
    // already and one to a new node. Only the first may pass.
    TEST_F(EnteringTest, ALandTakesOnlySoManyChanges)
    {
        constexpr int most = 2000;
        auto& ann = PlayOnMap("Ann");
        const auto start = PositionExt::GetMapPos(StartOf(ann));
        Arrange(ann,
                [](Profile& profile)
                {
                    const auto& cells = profile.Map->EditCells().Map.GetTerras([](const auto&) { return true; });
                    for (int i = 0; i < most; ++i)
                    {
                        // The changes go round the cells in turn, so with 32 cells number 33 would
                        // fall on the cell with index 1. Each number is its own key, which makes
                        // 2000 separate entries.
                        auto& changes = cells[static_cast<size_t>(i) % cells.size()]->Changes;
                        if (!changes)
                            changes = MakeRef<TerraChanges>();
                        changes->Changes[std::to_string(i)] = MakeRef<ChangedTerraNode>(ETerraNodeChange::Move);
                    }
                });
        // The start cell has changes as long as the land has no more than 2000 cells, because the
        // round above then reaches each of them.
        const auto known = MapOf(ann)->Map.GetTerra(start)->Changes;
        // Changing a known path again adds no entry and is accepted. The path "9,9" is unlike the
        // plain numbers used as keys, so it would be one more and is refused.
        for (const auto& [path, code] : {std::pair(std::string(known->Changes.begin()->first), EErrorCode::Ok),
                                         std::pair(std::string("9,9"), EErrorCode::OperationFailed)})
            EXPECT_EQ(
                AskWith(ann, OperationCode::TerraChange,
                        TerraChangeCommand{start, path, nullptr, MakeRef<ChangedTerraNode>(ETerraNodeChange::Show)}),
                code)
                << path;
    }

    // A client first pays drones for a block and then removes it from the land. If the payment was
    // refused, the removal that carries the same block must be refused too.
    TEST_F(EnteringTest, ABlockStaysWhenItsDronesWereRefused)
    {
        auto& ann = PlayOnMap("Ann");
        // Returns whether the removal is recorded on the land. The start cell is worked out once,
        // when the lambda is made, and used for both blocks.
        const auto clear = [&, cell = PositionExt::GetMapPos(StartOf(ann))](const char* path, float size)
        {
            const auto block = MakeRef<DestroyRequest>(ETerraObject::RockBrown, size, TerraPos());
            const auto drones = AskWith(ann, OperationCode::Destroy, *block);
            const TerraChangeCommand removal{cell, path, block, MakeRef<ChangedTerraNode>(ETerraNodeChange::Del)};
            // The removal must give the same answer as the payment before it, whether that was Ok
            // or a refusal.
            EXPECT_EQ(AskWith(ann, OperationCode::TerraChange, removal), drones);
            return MapOf(ann)->Map.GetTerra(cell)->Changes->Changes.TryGet(path) != nullptr;
        };
        // The accepted removal goes first, since it gives the cell its list of changes, which the
        // lookup for the refused one then reads.
        EXPECT_TRUE(clear("1,1", 1.5F));
        EXPECT_FALSE(clear("2,1", 50));
    }
}
