/*
 * Checks that daily quests can be completed through the requests a client sends. A quest with a
 * single task is put into Anna's profile, a deed is done by request or by a direct profile edit,
 * and the server is then asked to complete the quest and must answer Ok. The quest has to be in
 * place before the deed, since the deed is what should count towards it. One test restores a ruin,
 * one tries several ways of doing the same kind, and the last walks the whole list of quest types,
 * looking up a way for each in a map. Within a test the same player is used throughout, so goods,
 * buildings and terrain changes carry over from one quest to the next.
 */
#include <fmt/format.h>

#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/operations/OperationParty.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/requests/GiftCommand.h"
#include "common/social/requests/SocialGiftCommand.h"
#include "common/social/requests/SocialMapRequest.h"
#include "common/social/requests/TitanCommand.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "server/ServerTest.h"

// Each kind of daily quest is done by what the player's client asks for meanwhile.
namespace Trelvane::Server
{
    namespace
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        constexpr auto Ok = EErrorCode::Ok;

        // Holds the player and the small deeds that the tests are put together from. Most helpers
        // check the answer themselves and return nothing; Finish hands its code back, so that the
        // caller can add the quest kind to the failure message.
        class DaylikKindsTest : public ServerTest
        {
        protected:
            void SetUp() override
            {
                ServerTest::SetUp();
                Anna = &PlayOnMap("anna");
                // Later deeds draw on this one stock of 50,000 each, as Give is not called again.
                // A longer run of quests that cost something has to fit within it.
                for (const auto currency : {ECurrency::Gold, ECurrency::Crystal, ECurrency::Keys, ECurrency::Trofey,
                                            ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue})
                    Give(*Anna, currency, 50'000);
            }

            // About something that it may really be about, so much of it that one deed is enough.
            Ref<Daylik> GiveQuest(const DaylikType& type)
            {
                const auto quest = MakeRef<Daylik>(type.Id, EDuration::Long);
                // Arrange changes the profile directly, without a client request. The code after
                // it relies on the edits being finished, here and wherever a lambda fills a local
                // by reference.
                Arrange(*Anna,
                        [&](Profile& profile)
                        {
                            auto& holding = profile.Map->EditHolding();
                            const auto params = profile.Params();
                            // GetTaskType sees the quest before this task is put in, because the
                            // right side is worked out first. The Count of 1 is what lets a single
                            // deed suffice.
                            quest->Tasks = {{.Type = type.GetTaskType(*quest, params), .Count = 1}};
                            // LandTurret and Upgrade only ever build a DTurret, so a quest about
                            // another building could not be met by them. A new way that lands
                            // something else needs this line changed as well.
                            if (type.Id == ETask::Building || type.Id == ETask::BuildingUpgrade)
                                quest->FirstTask().Type = ToNumber(EBuilding::DTurret);
                            // PowerUp is measured against a current total, so the target is that
                            // total plus one: with a current count of 40 the task asks for 41.
                            // Other kinds add 0 and stay at 1. This has to follow the choice of
                            // Type, since the task is passed to GetCurrentCount.
                            quest->FirstTask().Count +=
                                type.Id == ETask::PowerUp ? type.GetCurrentCount(params, quest->FirstTask()) : 0;
                            quest->End = Times::After(Times::Day);
                            quest->InitBaseLoot(holding);
                            // Replaces the whole list, so the player has one quest at a time and a
                            // deed cannot be credited to one left over from an earlier round.
                            holding.Dayliks->Dayliks = {quest};
                        });
                return quest;
            }

            // Asks the server to complete the quest and returns its answer unchecked. The request
            // carries N and one default task, not the counts of the quest passed in, so no
            // progress is claimed by the client.
            EErrorCode Finish(const Daylik& quest)
            {
                const auto named = MakeRef<Daylik>();
                named->N = quest.N;
                named->Tasks.resize(1);
                return AskWith(*Anna, Code::DaylikAction, DaylikAction{named, EDaylikAction::Complete});
            }

            // Reports a kill by the main player. The victim comes as a plain number because
            // callers pass the Type of a task straight through.
            void Kill(int mob)
            {
                PersonKillRequest kill;
                kill.Killer = EMob::MainPlayer;
                kill.Killed = static_cast<EMob>(mob);
                EXPECT_EQ(AskWith(*Anna, Code::PersonKill, kill), Ok);
            }

            // For requests whose only parameter is an id.
            void AskFor(Code code, int id) { EXPECT_EQ(Ask(*Anna, code, {{ToNumber(Key::Id), id}}), Ok); }

            void Destroy(ETerraObject what)
            {
                EXPECT_EQ(AskWith(*Anna, Code::Destroy, DestroyRequest(what, 1, {})), Ok);
            }

            // Sends the building as the caller holds it, so fields set on that object beforehand
            // go along with the command. The command's name is in the failure message because
            // several deeds send more than one.
            void Act(const Ref<Building>& building, EBuildingComand what)
            {
                EXPECT_EQ(AskWith(*Anna, Code::BuildingAction, BuildingComand(building, what)), Ok) << NameOf(what);
            }

            // Only describes a building: nothing is on the map until a caller lands it or adds it.
            // East is added to x and north to z, both counted from the first player's start, while
            // y stays the same. Negative offsets go west or south.
            Ref<Building> Near(EBuilding kind, int east, int north)
            {
                const auto start = MapOf(*Anna)->Players.front()->StartPosition;
                auto building = MakeRef<Building>();
                building->Id = kind;
                std::tie(building->X, building->Y, building->Z) = std::tuple(start.x + east, start.y, start.z + north);
                return building;
            }

            Ref<Building> LandTurret()
            {
                // Each call moves three further north so that turrets do not share a place: the
                // first is at north -8, the next at -5, then -2, all at east 6.
                const auto turret = Near(EBuilding::DTurret, 6, -8 + 3 * turrets_++);
                Act(turret, EBuildingComand::Land);
                // Returns the building found on the map at those coordinates, not the description
                // that was sent.
                return MapOf(*Anna)->Buildings.GetByCoordinates(*turret);
            }

            void Upgrade()
            {
                const auto turret = LandTurret();
                Arrange(*Anna,
                        [&](Profile& profile)
                        {
                            // The turret is put straight into the Normal state instead of waiting
                            // for it to get there, and one UskorUp is granted before the two
                            // commands that follow.
                            profile.Map->EditBuildings().GetByCoordinates(*turret)->State = EBuildingState::Normal;
                            profile.Player->Bonuses.Add(EBonus::UskorUp, 1);
                        });
                Act(turret, EBuildingComand::Upgrade);
                Act(turret, EBuildingComand::UpgradeSpeedup);
            }

            // Grants one bonus and spends it at once. Here whom is the Type of the quest's task;
            // the same argument of UseBonusRequest carries a position id where a bonus is used on
            // the ground.
            void Train(EBonus bonus, int whom)
            {
                Arrange(*Anna, [&](Profile& profile) { profile.Player->Bonuses.Add(bonus, 1); });
                EXPECT_EQ(AskWith(*Anna, Code::UseBonus, UseBonusRequest{bonus, whom}), Ok);
            }

            // Set in SetUp from the reference that PlayOnMap returns, so it is valid in test
            // bodies but not in a constructor.
            TestClient* Anna = nullptr;

        private:
            // Counts the turrets landed so far. GoogleTest makes a new fixture object for each
            // test, so the places start again from the first one.
            int turrets_ = 0;
        };
    }

    // The guide leads to ruins first.
    TEST_F(DaylikKindsTest, ARuinThatStandsAgainCountsAsABuilding)
    {
        const auto turret = LandTurret();
        Arrange(*Anna, [&](Profile& profile)
                { profile.Map->EditBuildings().GetByCoordinates(*turret)->State = EBuildingState::Normal; });
        Act(turret, EBuildingComand::DestroyToGold);
        // Given only after the turret was landed and destroyed, so the landing cannot be what
        // completes it. Restore is the only building command left to count.
        const auto quest = GiveQuest(*DaylikTypeData::Type(ETask::Building));
        Act(turret, EBuildingComand::Restore);
        EXPECT_EQ(Finish(*quest), Ok);
    }

    // "Sell goods", "Send gifts", "Restore the strength of buildings": nothing says which way.
    TEST_F(DaylikKindsTest, EachWayOfDoingItCounts)
    {
        // Bob is there to receive the gift further down.
        auto& bob = PlayOnMap("bob");
        const auto start = MapOf(*Anna)->Players.front()->StartPosition;
        // Grants one bonus and uses it at the player's start, which is passed as a single integer
        // id made from the position.
        const auto use = [&](EBonus bonus)
        {
            Arrange(*Anna, [=](Profile& profile) { profile.Player->Bonuses.Add(bonus, 1); });
            EXPECT_EQ(AskWith(*Anna, Code::UseBonus, UseBonusRequest{bonus, TerraPos(start).GetIntIdFromPos()}), Ok);
        };
        // A sale goes through the same request as an order, with a quantity below zero: -5 sells
        // five. The table is taken by value because the quantity is added to it here.
        const auto sell = [&](Code code, Network::Table what)
        {
            what[ToNumber(Key::Quantity)] = -5;
            EXPECT_EQ(Ask(*Anna, code, std::move(what)), Ok);
        };
        // An array of pairs and not a map, because Sale stands here twice and both ways have to
        // run.
        const std::pair<ETask, std::function<void()>> ways[]{
            {ETask::Sale, [&] { sell(Code::OrderDrons, {{ToNumber(Key::Id), ToNumber(ECurrency::DronYellow)}}); }},
            {ETask::Sale,
             [&]
             {
                 // Five allies are added first, so that the five being sold are there.
                 Arrange(*Anna, [](Profile& profile) { profile.Map->EditHolding().Allies.Add(EMob::AllyDroidX1, 5); });
                 sell(Code::OrderAlly,
                      {{ToNumber(Key::Id), ToNumber(EMob::AllyDroidX1)}, {ToNumber(Key::Position), 0}});
             }},
            {ETask::Gift,
             [&]
             {
                 const GiftCommand gift{ProfileOf(bob)._id, ESocialPacks::Gold};
                 EXPECT_EQ(AskWith(*Anna, Code::Gift, gift), Ok);
             }},
            {ETask::DisassembleLand,
             [&]
             {
                 // The bonus is used before the terrain change is sent, and both are about the
                 // start position.
                 use(EBonus::BDestroyMany);
                 const TerraChangeCommand blast{PositionExt::GetMapPos(start), "3,1",
                                                MakeRef<DestroyRequest>(ETerraObject::Cube, 1, start),
                                                MakeRef<ChangedTerraNode>(ETerraNodeChange::Del)};
                 EXPECT_EQ(AskWith(*Anna, Code::TerraChange, blast), Ok);
             }},
            {ETask::DestroyTriggers,
             [&]
             {
                 // The plant is added first, at the same spot where the clearing bonus is then
                 // used, so that there is something to clear.
                 TerraTrigger plant;
                 plant.P = start;
                 plant.Type = ETerraTrigger::Plant;
                 EXPECT_EQ(AskWith(*Anna, Code::TriggerAdd, plant), Ok);
                 use(EBonus::BClearTriggers);
             }},
            {ETask::Restore,
             [&]
             {
                 const auto turret = LandTurret();
                 Arrange(*Anna, [&](Profile& profile)
                         { profile.Map->EditBuildings().GetByCoordinates(*turret)->State = EBuildingState::Normal; });
                 // The same state is set on the stored building above and on the object sent with
                 // each command, so that the two agree.
                 turret->State = EBuildingState::Normal;
                 // Two reports are sent, so that the second is a rise over the first: from 0.5 to
                 // 1.0.
                 for (const float health : {0.5F, 1.0F})
                 {
                     turret->HP = health;
                     Act(turret, EBuildingComand::HP);
                 }
             }},
        };
        for (const auto& [kind, way] : ways)
        {
            // A new quest for each way, given before the deed, so that one way cannot profit from
            // what another has done.
            const auto quest = GiveQuest(*DaylikTypeData::Type(kind));
            way();
            EXPECT_EQ(Finish(*quest), Ok) << NameOf(kind);
        }
    }

    // Walks the server's own list of quest types, so a type added there without a way in the map
    // below makes this test fail.
    TEST_F(DaylikKindsTest, EachThatIsDrawnCanBeDone)
    {
        using enum ETask;
        using Way = std::function<void(const DaylikTask&)>;

        // Done before the first quest is made, because GiveQuest hands the profile's Params to
        // GetTaskType. An ally is added only if the holding has none.
        Arrange(*Anna,
                [](Profile& profile)
                {
                    auto& holding = profile.Map->EditHolding();
                    holding.Researches.Block.Lvl = 3;
                    if (holding.Allies.Allies.empty())
                        holding.Allies.Add(EMob::AllyDroidX1, 1);
                });
        // A task with a Type above zero names the mob to kill; otherwise mob 300 is used. Type 12
        // kills mob 12, Type 0 kills mob 300.
        const Way kill = [&](const DaylikTask& task) { Kill(task.Type > 0 ? task.Type : 300); };
        const Way upgrade = [&](const DaylikTask&) { Upgrade(); };
        const Way land = [&](const DaylikTask&) { LandTurret(); };
        // For a collection strictly between None and End, nine pieces are added. For any other
        // Type nothing is done, and the quest has to be met by what the player already holds.
        const Way hold = [&](const DaylikTask& task)
        {
            Arrange(*Anna,
                    [&](Profile& profile)
                    {
                        const auto collection = static_cast<ECollection>(task.Type);
                        if (collection > ECollection::None && collection < ECollection::End)
                            profile.Player->Collections.AddCollection(collection, 9, true);
                    });
        };
        // One way for each kind; kinds done alike share a lambda. The using enum above brings
        // names such as Destroy and Titan into this scope, where they hide the fixture's method
        // and the class. That is why the calls say this->Destroy and the event is read as
        // Common::Titan.
        const std::map<ETask, Way> ways{
            {KillMobs, kill},
            {KillBoss, kill},
            {KillApostate, kill},
            {Hunting, kill},
            {Skill, [&](const auto& task) { AskFor(Code::Skill, task.Type); }},
            {Destroy, [&](const auto& task) { this->Destroy(static_cast<ETerraObject>(task.Type)); }},
            {DisassembleLand, [&](const auto&) { this->Destroy(ETerraObject::Cube); }},
            {DestroyTriggers, [&](const auto&) { this->Destroy(ETerraObject::Trigger); }},
            {Building, land},
            {PowerUp, land},
            {BuildingUpgrade, upgrade},
            {TechnoLevel, upgrade},
            {BuildingEffect,
             [&](const auto& task)
             {
                 const auto map = MapOf(*Anna);
                 // The task's Type is the position id of a building, so the one to act on is
                 // searched for by it. If none matches, no command is sent and the failure shows
                 // when the quest is finished.
                 for (const auto& building : map->Buildings.Buildings)
                     if (building->GetIntIdFromPos() == task.Type)
                     {
                         building->Synergy = 1;
                         Act(building, EBuildingComand::Synergy);
                         return;
                     }
             }},
            {CaptureTerra,
             [&](const auto&)
             {
                 constexpr int width = 30;
                 Arrange(*Anna,
                         [&](Profile& profile)
                         {
                             // Sets TV to 0 on the whole map before the flag is landed. Cells may
                             // be null, hence the check.
                             for (const auto& column : profile.Map->Edit().Map.Maps)
                                 for (const auto& cell : column)
                                     if (cell)
                                         cell->TV = 0;
                             profile.Player->Bonuses.Add(EBonus::FlagBox, 1);
                         });
                 // Lands 30 to the east of the start, with the FlagBox granted just above in hand.
                 Act(Near(EBuilding::FlagBox, width, 0), EBuildingComand::Land);
             }},
            {DefendTerra,
             [&](const auto&)
             {
                 ReverseAttack attack;
                 Arrange(*Anna,
                         [&](Profile& profile)
                         {
                             auto& attacks = profile.Map->EditHolding().Reverse.Attacks;
                             // No attack is created here, so the profile must already have one. A
                             // failed ASSERT leaves only this inner lambda, not the test.
                             ASSERT_FALSE(attacks.empty());
                             attacks.front()->Time = Times::Now - 1;
                             // Copied out, so that the Finish status set below is on the request
                             // only and the stored attack keeps its own.
                             attack = *attacks.front();
                         });
                 attack.Status = EReverseAttackState::Finish;
                 EXPECT_EQ(AskWith(*Anna, Code::ReverseAttak, attack), Ok);
             }},
            {OpenBox,
             [&](const auto&)
             {
                 const auto start = MapOf(*Anna)->Players.front()->StartPosition;
                 // The id is the chest's position as text, two to the east of the start with 0 in
                 // the middle. The casts drop fractions: a start at x 10.7 and z 20.3 gives
                 // "12,0,20".
                 const auto chest = fmt::format("{},0,{}", static_cast<int>(start.x) + 2, static_cast<int>(start.z));
                 EXPECT_EQ(Ask(*Anna, Code::OpenBox, {{Key::Id, chest}}), Ok);
             }},
            {OpenBoxSilver,
             [&](const auto&)
             {
                 Arrange(*Anna,
                         [](Profile& profile)
                         {
                             auto& map = profile.Map->Edit();
                             // The boss goes on the first enemy terra near the player, so that
                             // list must not be empty.
                             const auto beside = map.Map.GetEnemyTerrasNearPlayer(profile.Player->_id).front();
                             map.SetBoss(EMob::BossPirat, MapPos(beside->X, beside->Y));
                         });
                 // The kill comes first and the boss's box is asked for afterwards, both under the
                 // same mob number.
                 Kill(ToNumber(EMob::BossPirat));
                 AskFor(Code::BoxBoss, ToNumber(EMob::BossPirat));
             }},
            {OpenBoxLoot,
             [&](const auto& task)
             {
                 const auto box = MakeRef<Lootbox>();
                 box->_id = "box";
                 // The last digit of the task's Type is the rarity, so Type 23 gives 3. All three
                 // marks get the same one, whichever of them the box is judged by.
                 box->Luck = box->Mastery = box->Multykill = static_cast<ERarety>(task.Type % 10);
                 Arrange(*Anna, [&](Profile& profile) { profile.Boxes->List.push_back(box); });
                 EXPECT_EQ(AskWith(*Anna, Code::LootToGold, ListContainer<std::string>{{box->_id}}), Ok);
             }},
            {BonusFind,
             [&](const auto& task)
             {
                 // Near serves only to work out a place eight to the west; no building is put
                 // there. The trigger is created at that place with the Type the task names, and
                 // the request then takes it from there.
                 const auto place = Near(EBuilding::DTurret, -8, 0)->GetTerraPos();
                 Arrange(*Anna,
                         [&](Profile& profile)
                         {
                             profile.Map->EditCells()
                                 .Map.GetTerra(place)
                                 ->CreateTrigger(static_cast<ETerraTrigger>(task.Type), place)
                                 ->Stage = ETriggerStage::Danger;
                         });
                 EXPECT_EQ(AskWith(*Anna, Code::TriggerTake, TakeTriggerCommand{ECollection::None, place}), Ok);
             }},
            {Restore,
             [&](const auto&)
             {
                 const auto turret = LandTurret();
                 Arrange(*Anna,
                         [&](Profile& profile)
                         {
                             const auto stored = profile.Map->EditBuildings().GetByCoordinates(*turret);
                             stored->State = EBuildingState::Normal;
                             // The stored turret and the one sent with the command are both put at
                             // 0.9, so there is something left to repair.
                             stored->HP = 0.9F;
                         });
                 turret->HP = 0.9F;
                 Act(turret, EBuildingComand::Repair);
             }},
            {PowerLimit,
             [&](const auto& task)
             {
                 // The same request is sent twice for the same id, and both must be answered with
                 // Ok.
                 AskFor(Code::ResearchBlock, task.Type);
                 AskFor(Code::ResearchBlock, task.Type);
             }},
            {LevelAlly, [&](const auto& task) { Train(EBonus::UskorXpAlly, task.Type); }},
            {LevelDron, [&](const auto& task) { Train(EBonus::UskorXpDron, task.Type); }},
            {Improvement,
             [&](const auto&)
             {
                 UseAbiCommand use;
                 use.EnemyHard = EEnemyHard::Hard;
                 Arrange(*Anna,
                         [&](Profile& profile)
                         {
                             auto& hero = *profile.Player->GetCurrentCharacter();
                             // The line is read from the same request object that is sent below,
                             // so the count raised here belongs to the line being used. It goes on
                             // from 10,000 and not from zero.
                             hero.Characteristics->GetCharacteristic(use.TargetLine).AbiUseCount = 10'000;
                         });
                 EXPECT_EQ(AskWith(*Anna, Code::UseAbi, use), Ok);
             }},
            {Sale,
             [&](const auto&)
             {
                 const auto id = BaseElementTypes::ElementsTypesList().front()->_id;
                 // Five are made and all five are sold. Here the quantity is positive, unlike in
                 // the sales that go through an order.
                 const auto elements = MakeRef<BaseElement>(BaseElementTypes::Type(id)->GetNewElement(5));
                 Arrange(*Anna, [&](Profile& profile) { profile.Inventory->TryAddToInventory(elements); });
                 EXPECT_EQ(
                     Ask(*Anna, Code::SellElement, {{Key::ElementId, id}, {Key::Quantity, 5}, {Key::Action, false}}),
                     Ok);
             }},
            {Gift,
             [&](const auto&)
             {
                 auto& bob = PlayOnMap("bob");
                 // Both players ask for the social map before the gift is sent, the receiver as
                 // well as the giver.
                 for (auto* client : {&bob, Anna})
                     EXPECT_EQ(AskWith(*client, Code::SocialMap, SocialMapRequest()), Ok);
                 const SocialGiftCommand gift{ProfileOf(bob)._id, ESocialPacks::Gold,
                                              ESocialMapGiftCommand::CreateGift};
                 EXPECT_EQ(AskWith(*Anna, Code::SocialGift, gift), Ok);
             }},
            {Titan,
             [&](const auto&)
             {
                 EXPECT_EQ(AskWith(*Anna, Code::SocialMap, SocialMapRequest()), Ok);
                 EXPECT_EQ(AskWith(*Anna, Code::TitanCommand, TitanCommand{ETitanCommand::Get, 0}), Ok);
                 // The parts come with the event that follows the Get command, so they can be read
                 // only after it.
                 const auto parts = Anna->Event<Common::Titan>(EventCode::Titan).Parts;
                 // Copied from part 2, the same index that SelectPart is given below; the two must
                 // be changed together. With fewer than three parts, at() throws.
                 const auto need = *parts.at(2)->Need;
                 EXPECT_EQ(AskWith(*Anna, Code::TitanCommand, TitanCommand{ETitanCommand::SelectPart, 2}), Ok);
                 const auto ship = Near(EBuilding::TransportShip, 8, 0);
                 ship->Owner = ProfileOf(*Anna)._id;
                 ship->State = EBuildingState::On;
                 // The resources and the ship go straight into the profile: 60 pieces of the
                 // collection that the chosen part needs, and a ship that is already On and owned
                 // by Anna. Both must be there before SendResources.
                 Arrange(*Anna,
                         [&](Profile& profile)
                         {
                             profile.Player->Collections.AddCollection(need.GetCollection(), 60, true);
                             profile.Map->EditBuildings().Add(ship);
                         });
                 EXPECT_EQ(AskWith(*Anna, Code::TitanCommand, TitanCommand{ETitanCommand::SendResources, 0}), Ok);
             }},
            {Squad,
             [&](const auto&)
             {
                 const auto party = MakeRef<OperationParty>();
                 party->State = EOperationPartyState::Victory;
                 party->Raund = 1;
                 Arrange(*Anna, [&](Profile& profile) { profile.Returning->List.push_back(party); });
                 const auto id = ProfileOf(*Anna)._id;
                 // No request is sent for this kind. The winning party is put in the returning
                 // list and the server is left to deal with it by itself. The wait ends when the
                 // list is empty, so that the quest is not finished too early.
                 EXPECT_TRUE(Until([&] { return Server->In().Profiles.Get(id)->Returning.Read().List.empty(); }));
             }},
            {Ally, hold},
            {Dron, hold},
            {Collection, hold},
            {ResourceAlly, hold},
            {ResourceDron, hold},
            {ResourceCurrency, hold},
            {ResourceCollection, hold},
        };
        for (const auto& type : DaylikTypeData::Dayliks())
        {
            const auto quest = GiveQuest(*type);
            // Checked before the lookup, so that a missing kind is reported by name and not as an
            // exception from at(). It ends the test, while a quest that cannot be finished is only
            // recorded and the loop goes on.
            ASSERT_TRUE(ways.contains(type->Id)) << NameOf(type->Id);
            // The way gets the task as GiveQuest left it, with the Type already chosen, and so
            // acts on the very thing the quest asks for.
            ways.at(type->Id)(quest->FirstTask());
            EXPECT_EQ(Finish(*quest), Ok) << NameOf(type->Id);
        }
    }
}
