/*
 * Checks how the server pays for a battle and what a fall costs. A test reports kills, asks for
 * the victory box and then chooses from it, opens it or melts it into gold. The amounts that the
 * client claims are often far too high on purpose, and the tests compare what the server grants,
 * as seen in the events it sends and in the profile asked for anew. States that would take long to
 * play are written straight into the stored profile. Landing again between two battles puts an
 * unchosen box aside, so that the next one can be shown.
 */
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/CombatProfiles.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/ERespawn.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/RespawnResult.h"
#include "common/terra/Location.h"
#include "common/terra/TerraForce.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using Code = OperationCode;
        constexpr auto Ok = EErrorCode::Ok;

        class RewardsOfBattleTest : public ServerTest
        {
        protected:
            // The base comes first, because it starts the server that PlayOnMap connects to.
            // PlayOnMap only lands, so the world still has to be started with GameStart.
            void SetUp() override
            {
                ServerTest::SetUp();
                Client = &PlayOnMap("fighter");
                Arrange(*Client, [](Profile& profile) { profile.Map->Edit().Location = ELocation::L5Kovcheg1; });
                ASSERT_EQ(Command(*Client, EServerCommand::GameStart), Ok);
            }

            // Points are what the client claims for the kill, and the reply is Ok however high
            // they are. What the server made of them shows in the next box. A failed ASSERT leaves
            // only this method, and the test goes on.
            void Dies(EMob who, int points = 0)
            {
                ASSERT_EQ(AskWith(*Client, Code::PersonKill, PersonKillRequest{.Killed = who, .CP = points}), Ok);
            }

            // Old events are dropped first, so that the box returned can't be one from an earlier
            // request. A box that is not shown comes back with FarmedCP 0. EXPECT is used because
            // ASSERT works only in functions that return void.
            Lootbox Win(int points)
            {
                Client->Events.clear();
                EXPECT_EQ(AskWith(*Client, Code::RequestVictoryPrizes, BattleResult{.CollectedCP = points}), Ok);
                return Client->Event<Lootbox>(EventCode::VictoryPrizes, EParameterCode::VictoryPrizes);
            }

            // Lands once more on the current land, which puts aside a box that was not chosen
            // from. With false the world stays down, as between landing and GameStart.
            void EnterAgain(bool isWorldUp = true)
            {
                ASSERT_EQ(AskWith(*Client, Code::GetTerra, GetTerraCommand{ProfileOf(*Client).CurrentTerra}), Ok);
                if (isWorldUp)
                    ASSERT_EQ(Command(*Client, EServerCommand::GameStart), Ok);
            }

            // A refused way back is still answered with Ok. The refusal is in the event, as
            // ERespawnPos::None.
            ERespawnPos Respawn(ERespawn way)
            {
                EXPECT_EQ(Ask(*Client, Code::Respawn, {{ToNumber(EParameterCode::Id), ToNumber(way)}}), Ok);
                return Client->Event<RespawnResult>(EventCode::Respawn).Type;
            }

            // Give adds to what he has, so the difference is passed. It is negative when he has
            // too much: going from 25 to 19 adds -6.
            void Own(ECurrency currency, int count) { Give(*Client, currency, count - Money(*Client, currency)); }

            EErrorCode Use(EBonus bonus) { return AskWith(*Client, Code::UseBonus, UseBonusRequest{bonus, 0}); }

            // Owned by Clients in the base. A test that connects again must point this at the new
            // client, since the helpers above talk to whoever it names.
            TestClient* Client = nullptr;
        };
    }

    TEST_F(RewardsOfBattleTest, ABoxIsWorthWhatWasKilledAndIsPaidOnce)
    {
        EXPECT_EQ(Win(500).FarmedCP, 0) << "nobody was killed";
        Dies(EMob::BossBaron, 100);
        const auto box = Win(1'000'000);
        // A hundred was reported and 101 is paid: the server allows one point for the rounding.
        // The million claimed in Win changes nothing.
        EXPECT_EQ(box.FarmedCP, 101) << "the client has rounded it down";
        EXPECT_EQ(ProfileOf(*Client).Lootboxes, 1);
        EXPECT_EQ(ProfileOf(*Client).Achivements.CountAchivement(EAchivement::HighestAidInBattle), 1);

        const int gold = Money(*Client);
        // Takes no prize and claims a million in gold. The payment must come from the box and not
        // from this number.
        const auto takeGold = [&]
        {
            return Ask(*Client, Code::SelectLootbox,
                       {{EParameterCode::VictoryIds, std::vector<int>{}}, {EParameterCode::Money, 1'000'000}});
        };
        EXPECT_EQ(takeGold(), Ok);
        // The first call has used up the box, so the same request has nothing left to pay from.
        EXPECT_NE(takeGold(), Ok);
        EXPECT_EQ(Win(200).FarmedCP, 0) << "the same kill again";
        // Without this line a box worth no gold would pass the next check too.
        EXPECT_GT(Money(*Client), gold);
        EXPECT_EQ(Money(*Client), gold + box.GetPrizeMoney(0));
        EXPECT_EQ(ProfileOf(*Client).Lootboxes, 0);
    }

    TEST_F(RewardsOfBattleTest, APrizeIsTickedOnlyInABoxThatCanPayIt)
    {
        // The same box is tried twice with its prize already ticked. Worth 10, it must be shown
        // with the tick removed; worth 10'000, it keeps it.
        for (const int worth : {10, 10'000})
        {
            const auto box = MakeRef<Lootbox>();
            Arrange(*Client,
                    [&](Profile& profile)
                    {
                        box->_id = std::to_string(worth);
                        box->FarmedCP = worth;
                        box->Items = {VictoryPrize(EBonus::ZTeleport, 1)};
                        box->Items.front().Selected = EPrizeSelection::Selected;
                        box->Items.front().PrizeId = 1;
                        // Replaces the whole list, so the box of the first round can't get into
                        // the second.
                        profile.Boxes->List = {box};
                    });
            ASSERT_EQ(Ask(*Client, Code::OpenLootbox, {{EParameterCode::Id, box->_id}}), Ok);
            const auto shown = Client->Event<Lootbox>(EventCode::VictoryPrizes, EParameterCode::VictoryPrizes);
            EXPECT_EQ(shown.Items.at(0).IsSelected(), worth == 10'000);
            std::vector<int> ticked;
            for (const auto& prize : shown.Items)
                if (prize.IsSelected())
                    ticked.push_back(prize.PrizeId);
            // Sends back exactly what was shown as ticked: nothing for the poor box, prize 1 for
            // the rich one. Both answers must be accepted.
            EXPECT_EQ(
                Ask(*Client, Code::SelectLootbox, {{EParameterCode::VictoryIds, ticked}, {EParameterCode::Money, 0}}),
                Ok);
        }
    }

    // One of them was paid like nine lands of beetles.
    TEST_F(RewardsOfBattleTest, NobodyWhoLivesOnALandIsWorthAllOfIt)
    {
        // The upper bound for one kill. A million is claimed for each kind, so a kind that has no
        // limit of its own would break it.
        const int land = TerraForce::GetCP(1, 0);
        for (const auto kind : {EMob::BugWarrior, EMob::EnemyJumper, EMob::EnemyOctopus, EMob::AllyStalker})
        {
            Dies(kind, 1'000'000);
            EXPECT_LT(Win(1'000'000).FarmedCP, land) << NameOf(kind);
            EnterAgain(); // the prizes are put aside
        }
    }

    TEST_F(RewardsOfBattleTest, FightersOfAChampionAreWorthAPrizeAndHisOwnAreNot)
    {
        // The killed one is the same in each case and only the killer differs. The hero and his
        // droid earn the 20 points, while a beetle or nobody earns none.
        const struct
        {
            EMob Killer;
            int Prize;
        } cases[]{{EMob::MainPlayer, 20}, {EMob::AllyDroidX1, 20}, {EMob::BugWarrior, 0}, {EMob::No, 0}};
        for (const auto& one : cases)
        {
            const PersonKillRequest kill{.Killed = EMob::AllyDroidX2, .CP = 20, .Killer = one.Killer};
            ASSERT_EQ(AskWith(*Client, Code::PersonKill, kill), Ok);
            EXPECT_EQ(Win(20).FarmedCP, one.Prize) << NameOf(one.Killer);
            // Clears what the ledger still holds for the battle, so that no case is paid out of
            // the one before it.
            Arrange(*Client, [](Profile& profile) { profile.Ledger->Battle.Points = 0; });
            EnterAgain(); // the prizes are put aside
        }
    }

    TEST_F(RewardsOfBattleTest, AFallenBuildingTeachesTheHeroAndAddsNothingToThePrize)
    {
        // Reports a fallen building, then claims a million experience, and returns how much the
        // stored hero has really gained. The difference is therefore what the server allowed for
        // that kill.
        const auto learned = [&](EMob killer)
        {
            const int before = Server->In().Profiles.Get(ProfileOf(*Client)._id)->CurrentHero()->Experience;
            EXPECT_EQ(AskWith(*Client, Code::PersonKill,
                              PersonKillRequest{.Killed = EMob::Building, .CP = 1'000'000, .Killer = killer}),
                      Ok);
            EXPECT_EQ(Ask(*Client, Code::SetExperience, {{EParameterCode::Experience, 1'000'000}}), Ok);
            return Server->In().Profiles.Get(ProfileOf(*Client)._id)->CurrentHero()->Experience - before;
        };
        // The building felled by a droid comes first and must leave nothing that the hero could
        // collect in the next call.
        EXPECT_EQ(learned(EMob::AllyDroidX1), 0);
        const int lesson = learned(EMob::MainPlayer);
        EXPECT_GT(lesson, 0);
        // The claim is a million in both requests, so a result under twice the value of a flag
        // shows that the server uses a measure of its own.
        EXPECT_LT(lesson, 2 * CombatProfiles::TerraFlag()->Common.CombatPotential.V) << "the largest is a flag";
        // Two buildings have fallen by now, and still no points wait for a box.
        EXPECT_EQ(Win(1000).FarmedCP, 0);
    }

    TEST_F(RewardsOfBattleTest, OnlyADeveloperGetsABoxForABattleThatHeHasMadeUp)
    {
        // No kill is reported in this test, so there is nothing to back these numbers.
        const BattleResult madeUp{.GoldCoins = 3, .CollectedCP = 500, .Type = EGerb::Goal};
        // The name "boss" is in Settings.Developers, and "fighter" is not. Adding a client doesn't
        // move the first one, so Client stays valid for the comparison below.
        for (auto* client : {Client, &PlayOnMap("boss")})
        {
            ASSERT_EQ(Command(*client, EServerCommand::GameStart), Ok);
            ASSERT_EQ(AskWith(*client, Code::RequestVictoryPrizes, madeUp), Ok);
            const auto box = client->Event<Lootbox>(EventCode::VictoryPrizes, EParameterCode::VictoryPrizes);
            EXPECT_EQ(box.FarmedCP, client == Client ? 0 : 500);
            EXPECT_EQ(box.GoldCoins, client == Client ? 0 : 3);
        }
    }

    TEST_F(RewardsOfBattleTest, WhoTakesNoLootGetsTheGoldThatTheCounterHasPromised)
    {
        // Stands for the count that the player sees. Each coin is reported to the server and added
        // here as well, so that both sides know the same battle.
        BattleResult counter{.CollectedCP = 100};
        Dies(EMob::BossBaron, counter.CollectedCP);
        for (const auto coin : {EBattleSkill::Gold, EBattleSkill::Black, EBattleSkill::Luck, EBattleSkill::Multykill})
        {
            ASSERT_EQ(Ask(*Client, Code::Skill, {{EParameterCode::Id, ToNumber(coin)}}), Ok);
            counter.Add(coin, 1);
        }
        Client->Events.clear();
        EXPECT_EQ(AskWith(*Client, Code::RequestVictoryPrizes, counter), Ok);
        const auto box = Client->Event<Lootbox>(EventCode::VictoryPrizes, EParameterCode::VictoryPrizes);
        // At least as much, not exactly as much: the box may pay more than was promised, but not
        // less.
        EXPECT_GE(box.GetPrizeMoney(0), counter.GetGoldWithoutLoot());
    }

    TEST_F(RewardsOfBattleTest, WhoGetsLessThanHisCounterShowsGetsAllThatIsLeft)
    {
        constexpr int left = 150;

        // Used as a divisor below, so it must not be zero on the map where he has landed.
        const int battle = MapOf(*Client)->Players[0]->Counters.GetCombatPotential();
        Arrange(*Client,
                [&](Profile& profile)
                {
                    profile.Ledger->Battle.Points = 100;
                    profile.Ledger->Battle.Coins[EBattleSkill::Gold] = BattleBox::MostGoldCoins;
                    // Integer division rounds down before the multiplication. With a battle of 700
                    // it is 4500 / 700 = 6, so the most is 26 * 700 = 18'200, and the ledger
                    // starts at 18'050.
                    const int most = (20 + 4500 / battle) * battle;
                    profile.Ledger->Gold = {static_cast<double>(most - left), Times::Now, most};
                });
        // Claims the greatest number of gold coins, so that the box would be worth more than the
        // 150 that are left.
        const BattleResult counter{.GoldCoins = BattleBox::MostGoldCoins, .CollectedCP = 100};
        ASSERT_EQ(AskWith(*Client, Code::RequestVictoryPrizes, counter), Ok);
        const auto box = Client->Event<Lootbox>(EventCode::VictoryPrizes, EParameterCode::VictoryPrizes);
        EXPECT_NEAR(box.GetPrizeMoney(0), left, 10);
    }

    TEST_F(RewardsOfBattleTest, EveryBoxGetsItsExtraPointsOnceWhenItIsOpened)
    {
        constexpr int points = 1000;

        Arrange(*Client,
                [](Profile& profile)
                {
                    // Switched on before a box is opened. The boxes themselves are stored without
                    // any extra points.
                    profile.Player->Bonuses.Activate(EBonus::ProgressAP, nullptr, 0);
                    for (const auto* id : {"won", "found", "last"})
                    {
                        auto& box = *profile.Boxes->List.emplace_back(MakeRef<Lootbox>());
                        box._id = id;
                        box.Type = ELootboxType::Goal;
                        box.FarmedCP = points;
                    }
                });
        // Picks out the two events whose order matters here. The box has to reach the client
        // before the news about the bonus.
        const auto isEither = [](const auto& event)
        { return event.Code == ToNumber(EventCode::VictoryPrizes) || event.Code == ToNumber(EventCode::ActiveBonus); };
        // An extra half is added to 1000 for the first two boxes. Opening "won" again must give
        // 1500 and not 2000, and "last", the third box, gets nothing more.
        for (const auto& [id, more] : {std::pair{"won", 500}, {"found", 500}, {"won", 500}, {"last", 0}})
        {
            // Otherwise the search below would find the box of the round before.
            Client->Events.clear();
            ASSERT_EQ(Ask(*Client, Code::OpenLootbox, {{EParameterCode::Id, std::string(id)}}), Ok);
            const auto first = std::ranges::find_if(Client->Events, isEither);
            ASSERT_NE(first, Client->Events.end());
            EXPECT_EQ(first->Code, ToNumber(EventCode::VictoryPrizes)) << "the boost still shows";
            const auto box = Client->Event<Lootbox>(EventCode::VictoryPrizes, EParameterCode::VictoryPrizes);
            EXPECT_EQ(box.GetAwardPoints(), points + more) << id;
        }
    }

    TEST_F(RewardsOfBattleTest, ASecondBoxWaitsWhileTheFirstIsChosenFrom)
    {
        Dies(EMob::BossBaron, 100);
        Win(60);
        EXPECT_EQ(Command(*Client, EServerCommand::GameStart), Ok); // his prizes have waited while he was in a menu
        // Forty points of the kill are still unpaid, but the first box was neither chosen from nor
        // put aside by a landing, so the second is not shown.
        EXPECT_EQ(Win(40).FarmedCP, 0);
        // Both boxes are stored all the same, the one on show and the one that waits.
        EXPECT_EQ(ProfileOf(*Client).LootboxesOpen, 2);
    }

    TEST_F(RewardsOfBattleTest, ABoxThatWasLeftLyingIsStoredAndHoldsUpNoOther)
    {
        Dies(EMob::BossBaron, 100);
        Win(50);
        // Lands without GameStart, so the next request arrives while no world is up.
        EnterAgain(false);
        EXPECT_EQ(Win(20).FarmedCP, 0) << "of the fight that he has left: there is no world to show it";
        ASSERT_EQ(Command(*Client, EServerCommand::GameStart), Ok);
        // The landing has put the first box aside, so this one is shown at once. The three
        // requests share the kill: 50 + 20 + 30 = 100.
        EXPECT_EQ(Win(30).FarmedCP, 30);
        // The box of 20 was not shown but is counted with the other two.
        EXPECT_EQ(ProfileOf(*Client).LootboxesOpen, 3);
    }

    TEST_F(RewardsOfBattleTest, ABoxIsCountedAsSoonAsItCanBeOpened)
    {
        Arrange(*Client,
                [](Profile& profile)
                {
                    // Made by the same code that makes boxes for battles, because it must be a box
                    // that can't be opened at once.
                    const auto box = BattleBox::Make({.GoldCoins = 2}, 30'000, 100);
                    box->NewId();
                    box->ServerInit(*profile.Player);
                    profile.Boxes->List.push_back(box);
                });
        // Nobody opens the box here. The count is 0 at first and becomes 1 with the chores that
        // run after a day has passed.
        for (const int open : {0, 1})
        {
            Server->DoChores();
            EXPECT_EQ(ProfileOf(*Client).LootboxesOpen, open);
            Pass(Times::Day);
        }
    }

    TEST_F(RewardsOfBattleTest, TheWayBackIsPaidForOnce)
    {
        using enum ERespawnPos;
        // Has is chosen around the price. Crystals cost 20, so 45 leaves 25 and 19 is one too few.
        // A refused way must leave the sum as it was, as the two rows with None show.
        const struct
        {
            ERespawn Way;
            ECurrency Currency;
            int Has, Left;
            ERespawnPos Place;
        } cases[]{
            {ERespawn::Default, ECurrency::Life, 2, 1, AtBase},
            {ERespawn::Crystal, ECurrency::Crystal, 45, 25, InBattle},
            {ERespawn::Crystal, ECurrency::Crystal, 19, 19, None},
            {ERespawn::Social, ECurrency::LifeSocial, 2, 1, AtBase},
            {ERespawn::Fial, ECurrency::Life, 2, 2, None},
        };
        for (const auto& one : cases)
        {
            SCOPED_TRACE(NameOf(one.Way));
            Own(one.Currency, one.Has);
            Dies(EMob::MainPlayer);
            EXPECT_EQ(Respawn(one.Way), one.Place);
            // Asked twice for one fall. He could afford it again with 2 lives or 45 crystals, so a
            // second charge would show as 0 or 5 in the next line.
            Respawn(one.Way);
            EXPECT_EQ(Money(*Client, one.Currency), one.Left);
        }
    }

    TEST_F(RewardsOfBattleTest, NoLostConnectionSavesTheLife)
    {
        // Comes back as a new client without having called Respawn. The old client stays in
        // Clients, but the helpers use the new one from here on.
        const auto comeBack = [this]
        {
            Client = &Connect();
            EXPECT_EQ(Login(*Client, "fighter", "password"), Ok);
        };
        const auto land = [this]
        { EXPECT_EQ(AskWith(*Client, Code::GetTerra, GetTerraCommand{ProfileOf(*Client).CurrentTerra}), Ok); };

        Own(ECurrency::Life, 3);
        Dies(EMob::MainPlayer);
        comeBack();
        land(); // he has closed the game instead of choosing
        // The fall that he never answered has cost its life by the time he has landed: 3 - 1 = 2.
        EXPECT_EQ(Money(*Client, ECurrency::Life), 2);
        comeBack();
        land();
        EXPECT_EQ(Money(*Client, ECurrency::Life), 2) << "one fall costs one life";
    }

    TEST_F(RewardsOfBattleTest, WhoHasFallenWithoutALifePaysHisWayBackAfterALostConnection)
    {
        // Without a life there is nothing that a landing could take, so he has to choose a way
        // back himself.
        Own(ECurrency::Life, 0);
        Own(ECurrency::Crystal, 45);
        Dies(EMob::MainPlayer);
        Client = &Connect();
        ASSERT_EQ(Login(*Client, "fighter", "password"), Ok);
        // The refusal must leave the fall open, or the crystals in the next line could not pay for
        // it.
        EXPECT_EQ(Respawn(ERespawn::Social), ERespawnPos::None) << "he has no gift";
        EXPECT_EQ(Respawn(ERespawn::Crystal), ERespawnPos::InBattle);
        EXPECT_EQ(Money(*Client, ECurrency::Crystal), 25);
    }

    TEST_F(RewardsOfBattleTest, AfterAnOpenBoxWasMeltedTheNextOneOpensByItself)
    {
        // Each call reports a new kill and asks for all of it. The id returned is empty when the
        // box was not shown.
        const auto win = [this]
        {
            Dies(EMob::BossBaron, 100);
            return Win(100)._id;
        };
        const auto first = win();
        ASSERT_FALSE(first.empty());
        EXPECT_TRUE(win().empty()) << "he is choosing";
        // Melting the box on show ends the choice, and that must free the place for the next one.
        ASSERT_EQ(AskWith(*Client, Code::LootToGold, ListContainer<std::string>{{first}}), Ok);
        EXPECT_FALSE(win().empty());
    }

    // In the story he needs them next.
    TEST_F(RewardsOfBattleTest, WhatWasPromisedComesAlsoOutOfMeltedBoxes)
    {
        const auto weapon = BaseWeaponTypes::Gladiator().ToWeapon(ERarety::Regular, -1);
        ListContainer<std::string> ids;
        Arrange(*Client,
                [&](Profile& profile)
                {
                    // Taken by value, because the elements of an initializer list are const and
                    // Selected is set on the copy.
                    for (auto promised :
                         {VictoryPrize(ECurrency::Keys, 3), VictoryPrize(ECurrency::Keys, 2), VictoryPrize(weapon, 1)})
                    {
                        promised.Selected = EPrizeSelection::Blocked;
                        const auto box = MakeRef<Lootbox>();
                        box->NewId();
                        box->FarmedCP = 100;
                        // Each box holds one promised prize and one that is merely offered.
                        // Melting must hand out the first and drop the second.
                        box->Items = {promised, VictoryPrize(EBonus::ZTeleport, 1)};
                        profile.Boxes->List.push_back(box);
                        // The id exists only after NewId, so it can't be collected earlier.
                        ids.List.push_back(box->_id);
                    }
                });
        const int gold = Money(*Client), keys = Money(*Client, ECurrency::Keys);
        const int others = ProfileOf(*Client).Bonuses.Count(EBonus::ZTeleport);
        ASSERT_EQ(AskWith(*Client, Code::LootToGold, ids), Ok);
        // Three boxes of 100 points make 300 gold, and the promised prizes are not deducted from
        // it.
        EXPECT_EQ(Money(*Client), gold + 300);
        // The keys of two boxes add up: 3 + 2.
        EXPECT_EQ(Money(*Client, ECurrency::Keys), keys + 5);
        EXPECT_TRUE(InventoryOf(*Client).TryGetItem(weapon->_id));
        EXPECT_EQ(ProfileOf(*Client).Bonuses.Count(EBonus::ZTeleport), others) << "he has not chosen it";
        EXPECT_EQ(Client->Event<Lootget>(EventCode::Lootget).Items.size(), 1U) << "two are in the window before it";
        EXPECT_NE(AskWith(*Client, Code::LootToGold, ids), Ok) << "they are gone";
    }

    TEST_F(RewardsOfBattleTest, AMeltedBoxTakesNoGold)
    {
        const auto box = MakeRef<Lootbox>();
        box->_id = "box";
        // The box holds no other gain, so its sum would be below zero. Melting it must leave his
        // gold as it was.
        box->BlackCoins = -15; // as of a quest to clear land
        Arrange(*Client, [&](Profile& profile) { profile.Boxes->List.push_back(box); });
        const int gold = Money(*Client, ECurrency::Gold);
        ASSERT_EQ(AskWith(*Client, Code::LootToGold, ListContainer<std::string>{{box->_id}}), Ok);
        EXPECT_EQ(Money(*Client, ECurrency::Gold), gold);
    }

    TEST_F(RewardsOfBattleTest, AnAbilityUsesUpItsBonus)
    {
        // Just one piece is given, so the first use succeeds and the second finds none.
        Arrange(*Client, [](Profile& profile) { profile.Player->Bonuses.AddNoMore(EBonus::B18ShockWave, 1); });
        EXPECT_EQ(Use(EBonus::B18ShockWave), Ok);
        EXPECT_EQ(Use(EBonus::B18ShockWave), EErrorCode::OperationFailed);
    }
}
