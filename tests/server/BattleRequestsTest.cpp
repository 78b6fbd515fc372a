/*
 * Sends a player's battle requests to a test server, such as kills, boss steps, attacks and
 * chests, and checks the reply code, the events sent back and the state left behind. A test first
 * shapes the stored profile or map through Change and Arrange, then reports a deed with helpers
 * such as Kill or TellAttack, moves the clock with Pass, and reads the result from the map, the
 * profile or the client's events. The helpers share one client and its id, and the two border
 * cells that SettleBaron fills in, so whatever names those cells has to come after SettleBaron.
 */
#include "common/operations/AchivementType.h"
#include "common/player/MainConstants.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/requests/BossComand.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/TerraCommand.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/ApostateLevel.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using Code = OperationCode;
        constexpr auto Ok = EErrorCode::Ok;

        // One logged-in player and the words he can say to the server. The helpers return the
        // server's code unchecked, so that a test can use the same call for a refusal and for a
        // success.
        class BattleRequestsTest : public ServerTest
        {
        protected:
            void SetUp() override
            {
                ServerTest::SetUp();
                // Id is read from the profile of this very client; a test that changes Client must
                // renew Id too, or ownership would be compared with the wrong player.
                Client = &PlayOnMap("fighter");
                Id = ProfileOf(*Client)._id;
                // Past the story, where fights cost and count.
                Change([](BaseTerra& map) { map.Location = ELocation::L5Kovcheg1; });
            }

            // Runs an edit on the map inside the player's stored profile, past the rules that
            // requests have to obey. The edit must take the map by reference, or it would work on
            // a copy and the server would notice nothing.
            template <class Edit>
            void Change(Edit edit)
            {
                Arrange(*Client, [&](Profile& profile) { edit(profile.Map->Edit()); });
            }

            // The Baron, with a cell beside the player's and an attack planned over that border.
            void SettleBaron()
            {
                Change(
                    [&](BaseTerra& map)
                    {
                        // Lists the borders over which an attack on this player is possible and
                        // takes the first. Its To side becomes Home, the player's cell, and its
                        // From side Frontier, the Baron's. Without any border at(0) throws, which
                        // ends the test here instead of letting it go on with useless cells.
                        const auto border = PlayerReverseAttacks::GetReversePositions(
                                                PlayerReverseAttacks::GetReverseAttackTerras(map.Map, Id, nullptr))
                                                .at(0);
                        Home = border.To->GetPosition();
                        Frontier = border.From->GetPosition();
                        // The whole list is replaced, so a test may settle him again in a loop and
                        // still have one boss. He must be in the list before the capture below,
                        // which takes him from there as the new owner.
                        map.Bosses = {MakeRef<TerraBoss>(EMob::BossBaron, Frontier)};
                        map.Bosses[0]->Target = EMainTargetGroup::Explore;
                        map.CaptureTerra(border.From, *map.Bosses[0]);
                        auto& attacks = map.Players[0]->Reverse.Attacks;
                        attacks = {MakeRef<ReverseAttack>(Home, Frontier)};
                        attacks[0]->Type = EReverseAttack::Small;
                        attacks[0]->Waves = 1;
                        // Five minutes ahead: the attack is planned but not due. Tests rely on
                        // this when they expect a refusal first, and then either pass 300 seconds,
                        // pay for a speedup or set the time to now.
                        attacks[0]->Time = Times::After(300);
                    });
            }

            // Reports a kill with a fixed claim of 500 XP. With MainPlayer as the victim the same
            // request tells of the hero's own death.
            EErrorCode Kill(EMob who)
            {
                return AskWith(*Client, Code::PersonKill,
                               PersonKillRequest{.Killed = who, .CP = 10, .Killer = EMob::MainPlayer, .XP = 500});
            }
            // The boss in the command is made anew from his kind and cell, so nothing that a test
            // has set on the map's Baron, such as his progress or force, travels with it. What the
            // server decides by those values it must take from its own map.
            EErrorCode TellBoss(EBossComand what)
            {
                return AskWith(*Client, Code::BossAction,
                               BossComand(MakeRef<TerraBoss>(EMob::BossBaron, Frontier), what));
            }
            EErrorCode TellAttack(EReverseAttackState state)
            {
                // Names the attack by its two cells and gives it a state, but no time or type.
                // Whether it is due is thus for the server to find out from the plan on the map.
                ReverseAttack attack(Home, Frontier);
                attack.Status = state;
                return AskWith(*Client, Code::ReverseAttak, attack);
            }
            // Asks for a cell to be captured in the name of any owner, be it the player's id or a
            // boss's name; the tests use it to claim what no battle has brought about.
            EErrorCode Hand(const MapPos& cell, const std::string& to)
            {
                return AskWith(*Client, Code::TerraCommand, TerraCommand(ETerraCommand::Capture, cell, to));
            }
            EErrorCode OpenChest()
            {
                return Ask(*Client, Code::BoxBoss, {{ToNumber(EParameterCode::Id), ToNumber(EMob::BossBaron)}});
            }
            std::string WordOfBaron() // that a messenger brings
            {
                // The replica may be missing from the command; then a fallback text is returned,
                // so that a comparison fails with a message instead of the test crashing.
                const auto word = Client->Event<DialogCommand>(EventCode::Dialog).Replica;
                return word ? word->Quest : "";
            }

            Ref<TerraBoss> Baron() { return MapOf(*Client)->GetBoss(EMob::BossBaron); }
            PlayerReverseAttacks Attacks() { return MapOf(*Client)->Players[0]->Reverse; }
            // Reads through the pointer without a check, so the cell must exist. Where land may
            // have been destroyed, ask GetTerraOrNull itself, as the harvester's test does.
            std::string OwnerOf(const MapPos& cell) { return MapOf(*Client)->Map.GetTerraOrNull(cell)->Owner; }

            TestClient* Client = nullptr;
            std::string Id;
            MapPos Home, Frontier;
        };
    }

    TEST_F(BattleRequestsTest, AKillIsCountedButPaysNothingAndOnlyTheHerosDeathIsADefeat)
    {
        // Returns a copy of the hero, so "before" keeps the old numbers while each later call
        // looks him up again.
        const auto hero = [&] { return *Server->In().Profiles.Get(Id)->CurrentHero(); };
        const auto before = hero();
        EXPECT_EQ(Kill(EMob::BugWarrior), Ok);
        EXPECT_EQ(hero().KillCount, before.KillCount + 1);
        EXPECT_EQ(hero().Experience, before.Experience);
        const auto isDefeat = [](const auto& event) { return event.Code == ToNumber(EventCode::Defeat); };
        // Looks through the events the client holds by now, and therefore has to stand before the
        // hero's own death is reported below.
        EXPECT_TRUE(std::ranges::none_of(Client->Events, isDefeat));
        // The cast lets a bare number travel as a kind of mob. The field's type does not keep it
        // out, so the server has to.
        EXPECT_NE(Kill(static_cast<EMob>(99'999)), Ok);

        EXPECT_EQ(Kill(EMob::MainPlayer), Ok);
        EXPECT_EQ(Client->Event<DefeatResult>(EventCode::Defeat).Type, EDefeat::HeroKilled);
        // The same death is reported again with nothing changed but the location, which shows that
        // the location decides the type of defeat.
        Change([](BaseTerra& map) { map.Location = ELocation::T1Landing; });
        EXPECT_EQ(Kill(EMob::MainPlayer), Ok);
        EXPECT_EQ(Client->Event<DefeatResult>(EventCode::Defeat).Type, EDefeat::HeroKilledTutorial);
    }

    TEST_F(BattleRequestsTest, DeedsOnLandCountForTheAchievements)
    {
        const auto count = [&](EAchivement id) { return ProfileOf(*Client).Achivements.CountAchivement(id); };
        SettleBaron();
        EXPECT_EQ(Kill(EMob::BugWarrior), Ok);
        EXPECT_EQ(Kill(EMob::BossBaron), Ok);
        EXPECT_EQ(count(EAchivement::DestroyBugs), 1);
        EXPECT_EQ(count(EAchivement::DestroyBosses), 1);
        // Ten minutes are enough for a day report to be accepted and counted as one day survived.
        Pass(600);
        EXPECT_EQ(Ask(*Client, Code::GetDayReport), Ok);
        EXPECT_EQ(count(EAchivement::SurviveDays), 1);
        Change([](BaseTerra& map) { map.Location = ELocation::T1Landing; });
        EXPECT_EQ(Kill(EMob::BugWarrior), Ok);
        EXPECT_EQ(count(EAchivement::DestroyBugs), 2) << "the story counts, too";
    }

    TEST_F(BattleRequestsTest, HowWellHeFightsIsReckonedFromTheDeedsOfOneLand)
    {
        const auto skill = [&] { return ProfileOf(*Client).Skill; };
        EXPECT_FLOAT_EQ(skill()->ModMobs(), 0.6f) << "every land begins gently";
        Change([](BaseTerra& map) { map.Location = ELocation::T4Boss; });
        // The Baron and the bug together make 1001 wins, and the death that follows them takes
        // none away. The event is read after all three reports, so it tells the final sum.
        EXPECT_EQ(Kill(EMob::BossBaron), Ok);
        EXPECT_EQ(Kill(EMob::BugWarrior), Ok);
        EXPECT_EQ(Kill(EMob::MainPlayer), Ok);
        EXPECT_EQ(Client->Event<PlayerSkill>(EventCode::Skill).Wins, 1001);
        Change([](BaseTerra& map) { map.Location = ELocation::L5Kovcheg1; }); // else the chapter would end
        Pass(600);
        EXPECT_EQ(Ask(*Client, Code::GetDayReport), Ok);
        EXPECT_EQ(skill()->Wins, 1001) << "a day changes nothing";

        // Going to another land starts the wins at 0 again, while the one death so far is still
        // counted. The death reported next must leave the wins at 0, which it would not if they
        // were summed up from older deeds.
        ASSERT_EQ(AskWith(*Client, Code::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}), Ok);
        EXPECT_EQ(skill()->Wins, 0);
        EXPECT_EQ(skill()->Deaths, 1);
        EXPECT_EQ(Kill(EMob::MainPlayer), Ok);
        EXPECT_EQ(Client->Event<PlayerSkill>(EventCode::Skill).Wins, 0) << "the Baron is forgotten";
    }

    // As the page of likes promises it: one for five levels of achievements, and for five hours of play.
    TEST_F(BattleRequestsTest, LevelsOfAchievementsAndDaysBringLikes)
    {
        // The counter is put one short of the first level. The first of the two kills reaches it
        // and the second goes beyond, so a gain of 1/5 and not 2/5 shows that a level pays once
        // and not per kill.
        const int first = AchivementTypeData::Type(EAchivement::DestroyBugs)->Levels[0];
        Arrange(*Client, [=](Profile& profile)
                { profile.Player->Achivements.ChangeAchivement({first - 1, EAchivement::DestroyBugs}); });
        const auto likes = [&] { return ProfileOf(*Client).Currencies.Likes; };
        const float before = likes();
        for (int kill = 0; kill < 2; ++kill)
            EXPECT_EQ(Kill(EMob::BugWarrior), Ok);
        EXPECT_NEAR(likes(), before + 1 / 5.0, 0.001);
        Pass(600);
        EXPECT_EQ(Ask(*Client, Code::GetDayReport), Ok);
        // Five hours are 18,000 seconds, so 600 of them are worth 600 / 18,000 = 1/30 of a like,
        // on top of the 1/5 for the level.
        EXPECT_NEAR(likes(), before + 1 / 5.0 + 1 / 30.0, 0.001);
    }

    TEST_F(BattleRequestsTest, ADeadBossLosesHisLandAndLeavesOneChest)
    {
        SettleBaron();
        // Asked before the kill, this shows that the chest comes from his death and not from his
        // being on the map.
        EXPECT_NE(OpenChest(), Ok);
        EXPECT_EQ(Kill(EMob::BossBaron), Ok);
        // The second report of the same death is accepted, too, but must not bring a second chest:
        // the first OpenChest below succeeds and the last one is refused.
        EXPECT_EQ(Kill(EMob::BossBaron), Ok);
        EXPECT_FALSE(Baron());
        EXPECT_EQ(OwnerOf(Frontier), "");
        EXPECT_EQ(Client->Event<BossComand>(EventCode::TerraBoss).Comand, EBossComand::Remove);

        EXPECT_EQ(OpenChest(), Ok);
        const auto box = Client->Event<LootboxInfo>(EventCode::Lootbox).Lootbox;
        ASSERT_TRUE(box);
        for (const auto& prize : box->Items)
            EXPECT_EQ(prize.Selected, EPrizeSelection::Blocked) << "he gets all that is in it";
        // The money in the chest is measured by the player's combat potential, so the expected sum
        // is read from the map instead of being written down here.
        EXPECT_EQ(box->GetPrizeMoney(0), MapOf(*Client)->Players[0]->Counters.GetCombatPotential());
        EXPECT_NE(OpenChest(), Ok);
    }

    // By his group he is a bug.
    TEST_F(BattleRequestsTest, TheSecondBossOfThePitsLeavesAChestToo)
    {
        const auto kills = [&] { return ProfileOf(*Client).Achivements.CountAchivement(EAchivement::DestroyBosses); };
        EXPECT_EQ(Kill(EMob::EnemyBossFlea), Ok);
        // Both kinds are reported in the same way, yet this one leaves the count of bosses at 0
        // and the next raises it to 1. A rule by name or group alone would treat them alike.
        EXPECT_EQ(kills(), 0) << "it came with a wild herd";
        EXPECT_EQ(Kill(EMob::EnemyBossSharp), Ok);
        EXPECT_EQ(kills(), 1);
        // Sets the chests owed to exactly one, whatever the kills above have added, and the key
        // given next is there to be used on it.
        Arrange(*Client, [](Profile& profile) { profile.Ledger->BossChests = 1; });
        Give(*Client, ECurrency::BossKeys, 1);
        EXPECT_EQ(Ask(*Client, Code::BoxBoss, {{ToNumber(EParameterCode::Id), ToNumber(EMob::EnemyBossSharp)}}), Ok);
        // The chest is asked for in the name of EnemyBossSharp, but the prizes are sought among
        // the rewards listed for BugBossSpider. One match with a count of 1 is enough.
        const auto isFromPit = [](const auto& prize)
        {
            return std::ranges::any_of(TerraBossTypeData::GetBossType(EMob::BugBossSpider)->Rewards,
                                       [&](const auto& reward) { return prize.IsEqual({reward.GetBonus(), 1}); });
        };
        EXPECT_TRUE(std::ranges::any_of(Client->Event<LootboxInfo>(EventCode::Lootbox).Lootbox->Items, isFromPit))
            << "his key has opened it wider";
    }

    TEST_F(BattleRequestsTest, ThePiratesFallTogetherWhicheverIsTheLast)
    {
        for (const auto last : {EMob::BossPirat, EMob::BossPirat2})
        {
            SettleBaron();
            // Only BossPirat is put on the map, whichever of the two is killed in this round. In
            // the second round it is thus the death of BossPirat2 that has to remove him.
            Change([&](BaseTerra& map) { map.SetBoss(EMob::BossPirat, Frontier); });
            ASSERT_EQ(Kill(last), Ok);
            EXPECT_FALSE(MapOf(*Client)->GetBoss(EMob::BossPirat)) << NameOf(last);
            // Takes the battle points and leaves 0 in their place, so that the second round cannot
            // pass on points earned in the first.
            Arrange(*Client, [&](Profile& profile)
                    { EXPECT_GT(std::exchange(profile.Ledger->Battle.Points, 0), 0) << NameOf(last); });
            EXPECT_EQ(Ask(*Client, Code::BoxBoss, {{ToNumber(EParameterCode::Id), ToNumber(last)}}), Ok);
        }
    }

    TEST_F(BattleRequestsTest, ChestsOnTheLandPayAsOftenAsTheyCanBeFound)
    {
        const auto open = [&](int whose)
        {
            Arrange(*Client, [](Profile& profile) { profile.Boxes->List.clear(); }); // there is room for the next
            return Ask(*Client, Code::BoxBoss, {{ToNumber(EParameterCode::Id), whose}});
        };
        // A chest of a camp is asked for by the complement of its level's index: ~2 is -3, and
        // ~(-3) gives 2 again, the third level when counted from 0. So camps have negative
        // numbers, and 0 stays free for cleared land.
        constexpr int cleared = 0, camp = ~2; // of the third level
        int found = 0;
        // Stops at the first refusal, which here is the 31st request. The bound of 50 keeps the
        // loop finite if the server should never refuse.
        while (found < 50 && open(cleared) == Ok)
            ++found;
        EXPECT_EQ(found, 30);
        Pass(3 * 3600);
        EXPECT_EQ(open(cleared), Ok);

        EXPECT_NE(open(camp), Ok) << "nobody has beaten it";
        // Puts a quest for "count" kills of this kind in place of the present ones and then
        // reports just as many kills, so it is fulfilled by the last of them. Chests earned by an
        // earlier hunt must outlive this replacement.
        const auto hunt = [&](EMob kind, int count)
        {
            Change(
                [=](BaseTerra& map)
                {
                    const auto quest = MakeRef<Daylik>(ETask::KillApostate, EDuration::Task);
                    quest->Tasks = {{.Type = ToNumber(kind), .Count = count}};
                    // The reward is level index 2, the same that "camp" asks for and that
                    // "promised" is read from below.
                    quest->Rewards.emplace(2);
                    map.Players[0]->Dayliks->Dayliks = {quest};
                });
            for (; count > 0; --count)
                EXPECT_EQ(Kill(kind), Ok);
        };
        // Five crocs make one chest and the single one after them makes another. The two are still
        // unopened together, so the server has to count them and not just remember that there is
        // one.
        hunt(EMob::SpecCroc, 5); // they share a camp
        hunt(EMob::SpecCroc, 1); // before the first one's chest is opened
        EXPECT_EQ(open(camp), Ok);
        constexpr int earlierCamp = ~0; // that came before the quest was made harder
        // Asks with ~0, which is -1 and means index 0, although the quest promised index 2. The
        // request must still open the second chest, and the items checked below are from this one:
        // they have to follow the promise, not the number in the request.
        EXPECT_EQ(open(earlierCamp), Ok);
        const auto& promised = ApostateLevel::Levels[2].Rewards;
        const auto items = Client->Event<LootboxInfo>(EventCode::Lootbox).Lootbox->Items;
        EXPECT_TRUE(std::ranges::any_of(items,
                                        [&](const auto& prize)
                                        {
                                            return prize.Type == EVictoryPrizeType::Bonus &&
                                                   std::ranges::find(promised, prize.GetBonus()) != promised.end();
                                        }));
        // Two chests were earned and two opened, so the third request is refused, and the next
        // hunt starts from nothing.
        EXPECT_NE(open(camp), Ok);
        // Unlike the crocs, these do not share a camp: two kills bring two chests, and again the
        // third request finds none.
        hunt(EMob::SpecVarvar, 2);
        EXPECT_EQ(open(camp), Ok);
        EXPECT_EQ(open(camp), Ok);
        EXPECT_NE(open(camp), Ok);
    }

    TEST_F(BattleRequestsTest, TheFirstChampionsChestHoldsACrystallite)
    {
        // A single chest could hold the crystallite by luck, so the check is repeated for eight
        // fresh starts.
        for (int life = 0; life < 8; ++life) // others mostly hold one, too
        {
            Arrange(*Client,
                    [](Profile& profile)
                    {
                        // Forgets what has been paid once, so each round counts as the first
                        // again. The boxes are emptied as well, for a look that lies in a closed
                        // box is not given a second time, as the next test shows.
                        profile.Ledger->PaidOnce.clear();
                        profile.Ledger->BossChests = 1;
                        profile.Boxes->List.clear();
                    });
            ASSERT_EQ(OpenChest(), Ok);
            const auto prizes = Client->Event<LootboxInfo>(EventCode::Lootbox).Lootbox->Items;
            EXPECT_TRUE(
                std::ranges::any_of(prizes, [](const auto& prize) { return prize.IsEqual({EBonus::Crystals1, 1}); }));
            EXPECT_TRUE(std::ranges::any_of(prizes, [](const auto& prize)
                                            { return prize.IsEqual({EBuilding::EcoAmplifierExpl, 1}); }))
                << "until he has it";
        }
    }

    TEST_F(BattleRequestsTest, TwoChestsThatAreStillClosedHoldNoLookTwice)
    {
        // The values are the numbers of looks expected: one in the first chest and none in the
        // second. The boxes are not cleared between the rounds, since the first chest must still
        // lie there closed.
        for (const int looks : {1, 0})
        {
            Arrange(*Client, [](Profile& profile) { profile.Ledger->BossChests = 1; });
            ASSERT_EQ(OpenChest(), Ok);
            const auto prizes = Client->Event<LootboxInfo>(EventCode::Lootbox).Lootbox->Items;
            EXPECT_EQ(std::ranges::count(prizes, EVictoryPrizeType::Building, &AnyItem::Type), looks);
        }
    }

    TEST_F(BattleRequestsTest, AChestIsLostNeitherByADisconnectionNorWithoutRoomForABox)
    {
        SettleBaron();
        ASSERT_EQ(Kill(EMob::BossBaron), Ok);
        // The chest is earned before the connection breaks and opened after the new login, so the
        // claim has to be kept with the profile and not with the connection.
        Client->Disconnect();
        Reconnect(*Client);
        ASSERT_EQ(Login(*Client, "fighter", "password"), Ok);
        Arrange(*Client, [](Profile& profile)
                { profile.Boxes->List.resize(MainConstants::LootboxesLimit, MakeRef<Lootbox>()); });
        const int gold = Money(*Client), worth = MapOf(*Client)->Players[0]->Counters.GetCombatPotential();
        ASSERT_EQ(OpenChest(), Ok);
        // At least, not exactly, since other finds in the chest may add to the money.
        EXPECT_GE(Money(*Client), gold + worth);
        // With no place for a box its contents are handed out at once, and the client is told by
        // Lootget instead of Lootbox.
        const auto found = Client->Event<Lootget>(EventCode::Lootget).Items;
        EXPECT_GE(found.size(), 3u) << "money, crystals or keys, a find";
        const auto find = std::ranges::find(found, EVictoryPrizeType::Collection, &AnyItem::Type);
        ASSERT_NE(find, found.end());
        // The event alone would prove little; this checks that the find has also reached the
        // profile.
        EXPECT_GT(ProfileOf(*Client).Collections.GetCollectionCount(find->GetCollection()), 0);
        EXPECT_NE(OpenChest(), Ok);
    }

    TEST_F(BattleRequestsTest, WhatLiesInAChestComesAlongFromAWorldThatWasLeft)
    {
        SettleBaron();
        ASSERT_EQ(Kill(EMob::BossBaron), Ok);
        const int boxes = ProfileOf(*Client).Lootboxes;
        // Old events are dropped so that the profile read below is one that was sent for this
        // request.
        Client->Events.clear();
        ASSERT_EQ(AskWith(*Client, Code::GetTerra, GetTerraCommand{ProfileOf(*Client).CurrentTerra}), Ok);
        EXPECT_EQ(Client->Event<Player>(EventCode::PlayerProfile, EParameterCode::ProfileData).Lootboxes, boxes + 1);
        // The chest has already become a box on the way, so asking for it now would pay it twice.
        EXPECT_NE(OpenChest(), Ok);
    }

    TEST_F(BattleRequestsTest, ACampThatIsNotBeatenYetKeepsItsChestForTheNextVisit)
    {
        Change(
            [](BaseTerra& map)
            {
                const auto quest = MakeRef<Daylik>(ETask::KillApostate, EDuration::Task);
                quest->Tasks = {{.Type = ToNumber(EMob::SpecCroc), .Count = 3}};
                map.Players[0]->Dayliks->Dayliks = {quest};
            });
        // One kill before he leaves and two after make the three that are asked for. The request
        // in between loads the world again, so the chest comes only if the first kill was kept.
        // The hunt of the test above would not do here, since it reports its kills in one go.
        ASSERT_EQ(Kill(EMob::SpecCroc), Ok);
        ASSERT_EQ(AskWith(*Client, Code::GetTerra, GetTerraCommand{ProfileOf(*Client).CurrentTerra}), Ok);
        ASSERT_EQ(Kill(EMob::SpecCroc), Ok);
        ASSERT_EQ(Kill(EMob::SpecCroc), Ok);
        EXPECT_EQ(Ask(*Client, Code::BoxBoss, {{ToNumber(EParameterCode::Id), ~0}}), Ok);
    }

    // The captain's mercenary catapult: one in ten comes back, and a tap takes them out.
    TEST_F(BattleRequestsTest, ACatapultCatchesSomeOfTheFallen)
    {
        auto catapult = MakeRef<Building>();
        Change(
            [&](BaseTerra& map)
            {
                *catapult = *map.Buildings.Buildings.front();
                // The catapult is a changed copy of a building that is there, moved by 10 so as
                // not to stand on it. The map receives a copy of its own, and this one remains as
                // the description sent with the command.
                catapult->Id = EBuilding::SCatapult;
                catapult->X += 10;
                map.Buildings.Add(MakeRef<Building>(*catapult));
                map.Players[0]->Allies.Add(EMob::AllyPongo, 300);
            });
        const auto allies = [&] { return MapOf(*Client)->Players[0]->Allies.CountAll(EMob::AllyPongo); };
        ASSERT_EQ(
            Ask(*Client, Code::AllyKilled,
                {{ToNumber(EParameterCode::Id), ToNumber(EMob::AllyPongo)}, {ToNumber(EParameterCode::Quantity), 300}}),
            Ok);
        EXPECT_EQ(allies(), 0);
        ASSERT_EQ(AskWith(*Client, Code::BuildingAction, BuildingComand(catapult, EBuildingComand::SuperUse)), Ok);
        // One in ten of 300 is 30. The bounds are wide on both sides of it, so the test holds
        // without an exact number but still notices if none or nearly all come back.
        EXPECT_GT(allies(), 5);
        EXPECT_LT(allies(), 90);
    }

    TEST_F(BattleRequestsTest, AnAttackEndsOnlyAfterItHasBegunAndThenTheNextIsPlanned)
    {
        SettleBaron();
        Give(*Client, ECurrency::Gold, 100'000);
        // Still 300 seconds away, so it cannot be reported as finished.
        EXPECT_NE(TellAttack(EReverseAttackState::Finish), Ok);
        const int gold = Money(*Client), total = Attacks().Total;
        EXPECT_EQ(TellAttack(EReverseAttackState::Speedup), Ok);
        const int left = Money(*Client);
        EXPECT_LT(left, gold);
        // The first speedup has been paid and has made the attack due. Another is accepted but
        // must cost nothing, which the unchanged money proves.
        EXPECT_EQ(TellAttack(EReverseAttackState::Speedup), Ok) << "for his client it may still be minutes away";
        EXPECT_EQ(Money(*Client), left);

        EXPECT_EQ(TellAttack(EReverseAttackState::Finish), Ok);
        const auto after = Attacks();
        EXPECT_EQ(after.Total, total + 1);
        ASSERT_EQ(after.Attacks.size(), 1u);
        // The finished attack is counted once in Total and replaced by a new one, which lies more
        // than a minute ahead so that he is not attacked again at once.
        EXPECT_GT(after.Attacks[0]->Time, Times::After(60));
    }

    // Else it would begin anew when he comes back, and his capsule has hardly any health left.
    TEST_F(BattleRequestsTest, AnAttackThatHasTakenTheCapsuleIsOver)
    {
        for (const bool isStory : {true, false})
        {
            SettleBaron();
            Ref<Building> capsule;
            Change(
                [&](BaseTerra& map)
                {
                    map.Location = isStory ? ELocation::T3Defence : ELocation::L5Kovcheg1;
                    auto& attacks = map.Players[0]->Reverse.Attacks;
                    // Copied before the first one's time is changed, so the copy keeps its 300
                    // seconds; the other way round both would be due.
                    attacks.push_back(MakeRef<ReverseAttack>(*attacks[0])); // one that is still to come
                    attacks[0]->Time = Times::Now;
                    for (const auto& building : map.Buildings.Buildings)
                        if (building->IsLanding())
                            capsule = MakeRef<Building>(*building);
                });
            const int total = Attacks().Total;
            EXPECT_EQ(AskWith(*Client, Code::BuildingAction, BuildingComand(capsule, EBuildingComand::Destroy)), Ok);
            // In the story the lost capsule leaves the due attack as it was: Total grows by 0 and
            // one is still due. Elsewhere it is finished: Total grows by 1 and none is due. In
            // both cases the attack that was still to come remains.
            EXPECT_EQ(Attacks().Total - total, isStory ? 0 : 1);
            const auto isDue = [](const auto& attack) { return attack->Time <= Times::Now; };
            EXPECT_EQ(std::ranges::count_if(Attacks().Attacks, isDue), isStory) << "the story waits for its own";
            EXPECT_FALSE(std::ranges::all_of(Attacks().Attacks, isDue));
        }
    }

    // Else he could not reach a target of more captures than he may hold lands.
    TEST_F(BattleRequestsTest, WhoCanTakeNoMoreLandGetsOnByDefendingHis)
    {
        Give(*Client, ECurrency::Gold, 100'000);
        const int most = MapOf(*Client)->GetLocation().MaxCapturedTerra;
        // Just below the limit and at it: with one land fewer a defence must bring 0 progress, at
        // the limit 1. The second round shows the rule, the first that it does not help those who
        // can still capture.
        for (const int lands : {most - 1, most})
        {
            SettleBaron();
            // Sets the counter alone, without capturing any cell.
            Change([&](BaseTerra& map) { map.Players[0]->Counters.TerraCount = lands; });
            const auto progress = [&] { return MapOf(*Client)->Players[0]->Targets->TargetMain; };
            const int before = progress();
            EXPECT_EQ(TellAttack(EReverseAttackState::Speedup), Ok);
            EXPECT_EQ(TellAttack(EReverseAttackState::Finish), Ok);
            EXPECT_EQ(progress() - before, lands == most ? 1 : 0) << lands;
        }
    }

    TEST_F(BattleRequestsTest, LandChangesHandsOnlyAsABattleCouldHaveIt)
    {
        // News is put off by a day, 86,400 seconds, since WordOfBaron reads a dialog event and
        // another messenger's words could otherwise be taken for his.
        Arrange(*Client, [](Profile& profile) { profile.Ledger->NextEvent = Times::After(86'400); }); // no other news
        SettleBaron();
        EXPECT_NE(Hand(Frontier, Id), Ok) << "that takes a flag";
        EXPECT_NE(Hand(Home, ""), Ok);
        EXPECT_NE(Hand(Home, "BossBaron"), Ok) << "his attack is not due";
        EXPECT_EQ(OwnerOf(Home), Id);

        // Exactly the time after which SettleBaron planned the attack. The capture by the Baron
        // that was refused above is accepted from now on.
        Pass(300);
        Change(
            [](BaseTerra& map)
            {
                // The copy must be made before the loop, which destroys the building it is taken
                // from. Afterwards the outpost is the one building left, so there is neither a
                // storage nor anything else that could change the results below.
                const auto outpost = MakeRef<Building>(*map.Buildings.Buildings.front());
                outpost->Id = EBuilding::TacticOutpost;
                for (const auto& building : BaseBuildings::List(map.Buildings.Buildings))
                    map.Buildings.Destroy(building);
                map.Buildings.Add(outpost);
            });
        Arrange(*Client, [](Profile& profile) { profile.Player->Collections.Bonus = 40; });
        // The attack is due now, but it is the Baron's; a different boss cannot use it to take the
        // cell.
        EXPECT_NE(Hand(Home, "BossCyborg"), Ok);
        EXPECT_EQ(Hand(Home, "BossBaron"), Ok);
        EXPECT_EQ(ProfileOf(*Client).Collections.Bonus, 0) << "nor has he a storage";
        EXPECT_EQ(OwnerOf(Home), "BossBaron");
        // The outpost stood on the lost cell. With it goes the room for allies, so the limit falls
        // to 0.
        EXPECT_EQ(MapOf(*Client)->Players[0]->Allies.Limit, 0) << "his outpost is gone with it";
        EXPECT_EQ(WordOfBaron(), "BossBaron-Save-Win-1");
        // Both cells get the same type of land, so the difference between the next two answers has
        // to come from what stands on them and not from their type.
        Change(
            [&](BaseTerra& map)
            {
                for (const auto& cell : {Home, Frontier})
                    map.Map.GetTerraOrNull(cell)->T = ETerraType::Silver;
            });
        EXPECT_NE(Hand(Frontier, ""), Ok) << "in his castle stands none";
        EXPECT_EQ(Hand(Home, ""), Ok) << "his flag has fallen";
        EXPECT_EQ(OwnerOf(Home), "");
    }

    // On his own land he can put up no other, and nothing else holds it.
    TEST_F(BattleRequestsTest, AFlagThatFallsStaysUnlessAChampionAttacks)
    {
        SettleBaron();
        const auto flag = MakeRef<Building>();
        flag->Id = EBuilding::Flag;
        // Turns a cell into a place in the world: cells are 30 wide, and Z runs against Y. The
        // cell (2, 3) would give X = 60 and Z = -90.
        flag->X = static_cast<int>(Home.X) * 30;
        flag->Z = static_cast<int>(Home.Y) * -30;
        // Sets up the flag anew with 1 HP, makes the attack due and then reports the flag as
        // destroyed. Removing the earlier flag first keeps the calls independent, whether it
        // survived the last one or not.
        const auto fell = [&](EReverseAttack attack, bool isHisLand = true)
        {
            Change(
                [&](BaseTerra& map)
                {
                    // Frontier is not captured again afterwards, so this case has to be the last.
                    if (!isHisLand)
                        map.FreeTerra(map.Map.GetTerra(Frontier));
                    flag->Owner = Id;
                    flag->HP = 1;
                    map.Buildings.Remove(flag);
                    map.Buildings.Add(MakeRef<Building>(*flag));
                    map.Players[0]->Reverse.Attacks[0]->Type = attack;
                    map.Players[0]->Reverse.Attacks[0]->Time = Times::Now;
                });
            return AskWith(*Client, Code::BuildingAction,
                           BuildingComand(MakeRef<Building>(*flag), EBuildingComand::Destroy));
        };
        const auto standing = [&] { return MapOf(*Client)->Buildings.GetByCoordinates(*flag); };
        EXPECT_EQ(fell(EReverseAttack::Small), Ok);
        ASSERT_TRUE(standing());
        // It stands, but not unharmed: below the 1 HP it had.
        EXPECT_LT(standing()->HP, 1);
        // The same report with just the attack's type changed, which makes that type the reason
        // for the flag's fall.
        EXPECT_EQ(fell(EReverseAttack::Boss), Ok);
        EXPECT_FALSE(standing());
        EXPECT_EQ(fell(EReverseAttack::Boss, false), Ok);
        EXPECT_TRUE(standing()) << "from nobody's land he takes none";
    }

    TEST_F(BattleRequestsTest, AHarvesterInItsOtherModeStrikesTheLandBesideIt)
    {
        SettleBaron();
        const auto strike = [&](const MapPos& cell)
        { return AskWith(*Client, Code::TerraCommand, TerraCommand(ETerraCommand::Destroy, cell, Id)); };
        // Adds a harvester beside the first building in the mode given, 0 for the usual one and 1
        // for the other. In the usual mode the strike is refused even on the enemy's cell.
        const auto build = [&](float alternative)
        {
            Change(
                [&](BaseTerra& map)
                {
                    auto harvester = MakeRef<Building>(*map.Buildings.Buildings.front());
                    harvester->Id = EBuilding::TacticHarvester;
                    harvester->X += 6;
                    harvester->SetSynergyAlternative(alternative);
                    map.Buildings.Add(harvester);
                });
        };
        build(0);
        EXPECT_NE(strike(Frontier), Ok);
        build(1);
        EXPECT_NE(strike(Home), Ok) << "there stands his capsule";
        // Changes the owner and the ITC mark together, so that the cell does not belong to one by
        // its name and to another by its mark.
        const auto setOwner = [&](const std::string& owner)
        {
            Change(
                [&](BaseTerra& map)
                {
                    const auto cell = map.Map.GetTerra(Frontier);
                    cell->ITC = owner == Id;
                    cell->Owner = owner;
                });
        };
        const auto enemy = OwnerOf(Frontier);
        // The cell is given to the player and then back to its former owner. The refusal and the
        // success differ in nothing else, so it is the owner that protects the land.
        setOwner(Id);
        EXPECT_NE(strike(Frontier), Ok) << "it is his own by now";
        setOwner(enemy);
        EXPECT_EQ(strike(Frontier), Ok);
        EXPECT_NE(strike(Frontier), Ok) << "it rests now";
        EXPECT_FALSE(MapOf(*Client)->Map.GetTerraOrNull(Frontier));
        // The strike removes the cell from which the planned attack would have come. The plan sent
        // to the client must therefore be a new one, with each attack checked against the map as
        // it is now.
        const auto plan = Client->Event<PlayerReverseAttacks>(EventCode::ReverseAttack).Attacks;
        EXPECT_FALSE(plan.empty());
        for (const auto& attack : plan)
            EXPECT_TRUE(attack->IsCorrect(MapOf(*Client)->Map)) << "a raid out of land that is gone never begins";
    }

    TEST_F(BattleRequestsTest, ADeveloperHandsLandOverAsHeLikes)
    {
        SettleBaron();
        // The request that an ordinary player is refused here is the one that the developer's
        // account may make below, under the same conditions.
        ASSERT_NE(Hand(Home, ""), Ok);
        // Both are changed before SettleBaron, which uses them to choose the map and to look for
        // borders of the right player.
        Client = &PlayOnMap("boss");
        Id = ProfileOf(*Client)._id;
        SettleBaron();
        // The texts in the braces must be of one type for the loop to compile, hence c_str()
        // instead of the string itself; each is turned into a std::string as the loop reaches it.
        for (const std::string owner : {"BossBaron", "", Id.c_str(), ""})
        {
            EXPECT_EQ(Hand(Home, owner), Ok) << owner;
            EXPECT_EQ(OwnerOf(Home), owner);
        }
    }

    TEST_F(BattleRequestsTest, ABossStepsByTheClockIsBribedBackAndHasOneFinale)
    {
        Arrange(*Client, [](Profile& profile) { profile.Ledger->NextEvent = Times::After(86'400); }); // no other news
        SettleBaron();
        Change(
            [](BaseTerra& map)
            {
                auto& baron = *map.Bosses[0];
                // Two steps short of the end of the race. With N = Step * StepsCount he starts at
                // N - 2, the first step makes it N - 1, and a second reported at once is refused,
                // for his time has not passed.
                baron.TargetExplore = AchiverTargets::Step * AchiverTargets::StepsCount - 2;
                baron.Force = 6; // his steps are longer than the time in which he can be bribed
                // Comes after Force, so that the time is reckoned with the new value.
                baron.SetTimeToAction();
            });
        const int start = Baron()->TargetExplore;
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        EXPECT_NE(TellBoss(EBossComand::Progressia), Ok);
        EXPECT_EQ(Baron()->TargetExplore, start + 1);

        EXPECT_NE(TellBoss(EBossComand::Podkup), Ok) << "with empty hands";
        const auto baron = Baron();
        // Gives just what the bribe costs, so that the count of 0 below shows the full price was
        // taken.
        Arrange(*Client, [&](Profile& profile)
                { profile.Player->Collections.AddCollection(baron->Podkup, baron->GetPodkupCost()); });
        EXPECT_EQ(TellBoss(EBossComand::Podkup), Ok);
        EXPECT_LT(Baron()->TargetExplore, start);
        EXPECT_EQ(ProfileOf(*Client).Collections.GetCollectionCount(baron->Podkup), 0);

        // Undoes the bribe by putting him back to N - 1. The next step in time reaches N and is
        // answered with the finale instead of an ordinary change.
        Change([&](BaseTerra& map) { map.Bosses[0]->TargetExplore = start + 1; });
        Pass(baron->TimeToAction);
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        EXPECT_EQ(Client->Event<BossComand>(EventCode::TerraBoss).Comand, EBossComand::FinalExplore);
        EXPECT_EQ(WordOfBaron(), "BossBaron-Save-Final-1");
        EXPECT_EQ(TellBoss(EBossComand::FinalExplore), Ok);
        EXPECT_EQ(Client->Event<BossComand>(EventCode::TerraBoss).Comand, EBossComand::Change)
            << "or it would begin again";
        // Removing a boss is for the server to decide after his defeat; the client cannot ask for
        // it.
        EXPECT_NE(TellBoss(EBossComand::Remove), Ok);
    }

    TEST_F(BattleRequestsTest, ABossWhoseStepWasHeldUpTakesTheNextInTime)
    {
        constexpr int late = 45;
        SettleBaron();
        // The wait after a step is the time he had before it, so this is read before the first
        // step and "second" after it.
        const int first = Baron()->TimeToAction;
        ASSERT_EQ(TellBoss(EBossComand::Progressia), Ok);
        const int second = Baron()->TimeToAction;
        Pass(first + late);
        ASSERT_EQ(TellBoss(EBossComand::Progressia), Ok);
        Pass(second / 2);
        EXPECT_NE(TellBoss(EBossComand::Progressia), Ok);
        // Together with the half before, this makes second - late seconds since the delayed step.
        // If both times were 600, the step due at 600 is told at 645; at 945 the next is too
        // early, and at 645 + 300 + 255 = 1200 it is accepted. Counted from the late report it
        // would not be due until 1245.
        Pass(second - second / 2 - late);
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
    }

    TEST_F(BattleRequestsTest, ABossGoesOnWhereHeWasWhenThePlayerLeft)
    {
        SettleBaron();
        // A visit is a fifth of a step, and enter allows an error of half a visit. That is small
        // enough to tell one visit more or less from the right number.
        const int step = Baron()->TimeToAction, visit = step / 5;
        Change([=](BaseTerra& map) { map.Bosses[0]->CurTimeToAction = step; });
        // Loads the world again and compares the time left that the client is told with what
        // should remain after "played" seconds. With a step of 600, a visit is 120, and the times
        // expected in turn are 600, 480, 360 and 120.
        const auto enter = [&](int played)
        {
            ASSERT_EQ(AskWith(*Client, Code::GetTerra, GetTerraCommand{ProfileOf(*Client).CurrentTerra}), Ok);
            const auto told = Client->Event<Ref<BaseTerra>>(EventCode::LoadMap)->GetBoss(EMob::BossBaron);
            EXPECT_NEAR(told->CurTimeToAction, step - played, visit / 2);
        };
        const auto comeBack = [&](int seconds)
        {
            Client->Disconnect();
            Reconnect(*Client);
            Pass(seconds);
            ASSERT_EQ(Login(*Client, "fighter", "password"), Ok);
        };
        enter(0);
        Pass(visit);
        enter(visit); // from the lobby
        Pass(visit);
        // A whole step passes while he is away. If it counted, nothing would be left; instead the
        // world goes on with two visits played.
        comeBack(step);
        enter(2 * visit);
        // Here he returns by GameStart without loading the world anew, so the visit spent offline
        // counts like one that was played: 2 + 1 + 1 = 4. The long absence after it is again left
        // out, since he then enters by loading.
        comeBack(visit); // to the world that he has never left
        ASSERT_EQ(Command(*Client, EServerCommand::GameStart), Ok);
        Pass(visit);
        comeBack(step);
        enter(4 * visit);
    }

    TEST_F(BattleRequestsTest, ABossWhoHasGrownTakesHisNextStepWhenTheClientHasCountedIt)
    {
        constexpr int step = 600;
        SettleBaron();
        Change(
            [](BaseTerra& map)
            {
                auto& boss = *map.Bosses[0];
                boss.TimeToAction = step;
                boss.Force = 4;
                // One short of a stage, so the first step takes him over it and makes his time
                // longer than two of the old steps.
                boss.TargetExplore = AchiverTargets::Step - 1;
            });
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        ASSERT_GT(Baron()->TimeToAction, 2 * step) << "from then on";
        Pass(step);
        // The client was still counting the old 600 seconds when he grew, so a step after that
        // time has to be accepted. The new length holds from the next one on, which is why 600
        // seconds more are too few.
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        Pass(step);
        EXPECT_NE(TellBoss(EBossComand::Progressia), Ok);
    }

    TEST_F(BattleRequestsTest, ABossWithoutLandLeavesTheRaceAtItsNextStage)
    {
        SettleBaron();
        Change(
            [&](BaseTerra& map)
            {
                map.FreeTerra(map.Map.GetTerra(Frontier));
                // The step that reaches the stage is itself accepted; the boss without land is
                // removed as a result of it.
                map.Bosses[0]->TargetExplore = AchiverTargets::Step - 1;
            });
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        EXPECT_FALSE(Baron());
    }

    TEST_F(BattleRequestsTest, AStrongerBossAttacksAtEachStageOfTheRace)
    {
        SettleBaron();
        Change(
            [](BaseTerra& map)
            {
                map.Bosses[0]->TargetExplore = AchiverTargets::Step - 1;
                map.Bosses[0]->Force = 9;
            });
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        const auto attacks = Attacks().Attacks;
        // The small attack from SettleBaron is already planned over the same border. One attack
        // must remain, and the check below shows that it is the boss's.
        ASSERT_EQ(attacks.size(), 1u) << "in place of the small one over that border";
        EXPECT_EQ(attacks[0]->Type, EReverseAttack::Boss);
        EXPECT_TRUE(WordOfBaron().starts_with("BossBaron-Explore-Attack")) << WordOfBaron();

        const auto baron = Baron();
        Change(
            [&](BaseTerra& map) // he lives far away now
            {
                map.FreeTerra(map.Map.GetTerra(Frontier));
                map.Players[0]->Reverse.Attacks.clear();
                map.Bosses[0]->Force = 9;
                // The next stage lies at 2 * Step. The plan has been emptied and his cell freed,
                // so the attack found afterwards must be new and must start from a cell other than
                // his own.
                map.Bosses[0]->TargetExplore = 2 * AchiverTargets::Step - 1;
            });
        Pass(baron->TimeToAction);
        EXPECT_EQ(TellBoss(EBossComand::Progressia), Ok);
        ASSERT_EQ(Attacks().Attacks.size(), 1u);
        EXPECT_EQ(OwnerOf(Attacks().Attacks[0]->Frontier), "") << "he comes over nobody's land";
    }

    TEST_F(BattleRequestsTest, OnlyWhatEnemiesDropCanBePickedUp)
    {
        const auto fial = BonusList::Fials().front();
        // Read before the refused items are sent: the later total of before + 1 then also proves
        // that none of them was added in spite of the refusal.
        const int before = ProfileOf(*Client).Bonuses.Count(fial);
        // Two at once, a negative count, money and a bonus that is no drop: each breaks the rule
        // in another way, while a single fial and the location's own element are accepted below.
        for (const auto& item :
             {AnyItem(fial, 2), AnyItem(fial, -1), AnyItem(ECurrency::Crystal, 1), AnyItem(EBonus::HealBox, 1)})
            EXPECT_NE(AskWith(*Client, Code::AddItem, item), Ok);
        EXPECT_EQ(AskWith(*Client, Code::AddItem, AnyItem(fial, 1)), Ok);
        EXPECT_EQ(AskWith(*Client, Code::AddItem, AnyItem(MapOf(*Client)->GetLocation().Element, 1)), Ok);
        EXPECT_EQ(ProfileOf(*Client).Bonuses.Count(fial), before + 1);
        EXPECT_NE(AskWith(*Client, Code::UseAbi, UseAbiCommand{.Count = 1000}), Ok);
        EXPECT_EQ(AskWith(*Client, Code::UseAbi, UseAbiCommand{ECharacteristic::None}), EErrorCode::OperationInvalid);
        EXPECT_EQ(AskWith(*Client, Code::UseAbi, UseAbiCommand{}), Ok);
    }

    TEST_F(BattleRequestsTest, AlliesFallAndLearnWithinBounds)
    {
        constexpr auto id = EMob::AllyStalker;
        Change([](BaseTerra& map) { map.Players[0]->Allies.Add(id, 3); });
        const auto tell = [&](Code code, EParameterCode key, int value)
        { return Ask(*Client, code, {{ToNumber(EParameterCode::Id), ToNumber(id)}, {ToNumber(key), value}}); };
        const auto ally = [&] { return MapOf(*Client)->Players[0]->Allies.GetAlly(id); };
        const int count = ally()->GetAll();
        // A loss of -5 would add five allies if it were simply subtracted.
        EXPECT_NE(tell(Code::AllyKilled, EParameterCode::Quantity, -5), Ok);
        EXPECT_EQ(tell(Code::AllyKilled, EParameterCode::Quantity, 1), Ok);
        EXPECT_EQ(ally()->GetAll(), count - 1);
        // The number sent becomes the ally's experience as it stands, so a negative one has to be
        // refused.
        EXPECT_EQ(tell(Code::SetAllyExperience, EParameterCode::Experience, 3), Ok);
        EXPECT_EQ(ally()->Expa, 3);
        EXPECT_NE(tell(Code::SetAllyExperience, EParameterCode::Experience, -3), Ok);
    }
}
