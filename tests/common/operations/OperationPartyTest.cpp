/*
 * Follows a party from its making to its end: it is drawn up from the units of a player, has its
 * counts corrected, picks up loot and loses units with what they carry. A fixture gives the player
 * a small known stock, against which the parties made from it are checked. Encounters take part as
 * the source of an enemy party and as the place where lost loot is laid down.
 */
#include "common/operations/OperationParty.h"

#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationTypeData.h"
#include "common/player/Player.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    namespace
    {
        Ref<OperationPartyMember> Stack(int count, int hp = 50)
        {
            auto stack = MakeRef<OperationPartyMember>(EMob::DronBlue, 0, count);
            stack->Hp = hp;
            return stack;
        }

        // Officers and loyalists to lead, five blue drones and three rovers to follow.
        struct OperationPartyTest : testing::Test
        {
            Player Owner;
            TerraPlayer Holding;

            OperationPartyTest()
            {
                Owner._id = "p";
                Owner.Currencies.DronBlue = 5;
                Owner.Currencies.DronRed = Owner.Currencies.DronYellow = 0;
                Holding.Counters.Officers = Holding.Counters.Loyalists = 1;
                Holding.Allies.Allies = {MakeRef<PlayerAlly>()};
                Holding.Allies.Allies[0]->Id = EMob::AllyRover;
                Holding.Allies.Allies[0]->InStack = 3;
            }
        };
    }

    TEST_F(OperationPartyTest, DamageKillsOneUnitAfterAnother)
    {
        auto stack = Stack(3);
        stack->Damage(130);
        // At 50 Hp a unit, 130 damage kills two and leaves 30 on the third. Dmg is thus the wound
        // of one unit, not a sum over the stack.
        EXPECT_EQ(stack->Count, 1);
        EXPECT_EQ(stack->Dmg, 30);
        stack->Regen();
        EXPECT_EQ(stack->Dmg, 25);
        stack->Damage(200);
        EXPECT_TRUE(stack->IsDead());
        EXPECT_EQ(stack->GetCp(), 0);
    }

    TEST_F(OperationPartyTest, IsMadeOfWhatThePlayerHas)
    {
        const auto& type = *OperationTypeData::Type(EOperation::L5Kovcheg1);
        // Parties are drawn at random, so the limits are tried on a hundred of them.
        for (int i = 0; i < 100; ++i)
        {
            const auto party = OperationParty::CreateParty(type, Owner, Holding);
            ASSERT_TRUE(party);
            EXPECT_LE(party->Members.size(), 6u);
            std::map<EMob, int> units;
            for (const auto& member : party->Members)
                units[member->Id] += member->Count;
            EXPECT_LE(units[EMob::DronBlue], 5);
            EXPECT_LE(units[EMob::AllyRover], 3);
            EXPECT_EQ(units[EMob::DronRed] + units[EMob::DronYellow], 0);
            EXPECT_NE(party->Bonuses.at(0), party->Bonuses.at(1));
        }
        // Without officers and loyalists nobody can lead, and no party is made.
        Holding.Counters.Officers = Holding.Counters.Loyalists = 0;
        EXPECT_EQ(OperationParty::CreateParty(type, Owner, Holding), nullptr);
    }

    // The counts come from the player's own device.
    TEST_F(OperationPartyTest, AcceptsNoMoreUnitsThanThePlayerHas)
    {
        OperationParty party, wanted;
        for (const int count : {1, 1, 1})
            party.Members.push_back(Stack(count));
        wanted.Members = {Stack(4), Stack(1'000'000), nullptr, Stack(7)};
        party.SetCount(&wanted, Owner, Holding);
        // Five drones are owned: the first stack gets its 4, the second asks for a million and
        // gets the 1 left, and the null entry gives 0. The fourth entry has no stack to go to.
        EXPECT_EQ(party.Members[0]->Count, 4);
        EXPECT_EQ(party.Members[1]->Count, 1);
        EXPECT_EQ(party.Members[2]->Count, 0);
        wanted.Members = {Stack(-5)};
        party.SetCount(&wanted, Owner, Holding);
        EXPECT_EQ(party.Members[0]->Count, 0);
    }

    TEST_F(OperationPartyTest, LootOfTheDeadIsTakenOverOrLeftBehind)
    {
        OperationParty party;
        party.Members = {Stack(5), Stack(1)};
        AnyItem loot(ECollection::T1Ether, 5);
        party.TakeItems(loot);
        EXPECT_EQ(loot.Count, 0);

        party.Members[0]->Damage(3 * 50);
        OperationEncounter en;
        en.Items = {AnyItem(ECollection::T1Ether, 19)};
        party.DropOverLoot(en);
        // Three of five units died in the first stack, so three units are left in the party with
        // one item each. The other two of the 5 items join the 19 lying there: one fills that
        // stack to 20, one starts a new stack.
        EXPECT_EQ(party.Members[0]->Item->Count, 2);
        EXPECT_EQ(party.Members[1]->Item->Count, 1);
        ASSERT_EQ(en.Items.size(), 2u); // the first stack is full
        EXPECT_EQ(en.Items[0].Count, 20);
        EXPECT_EQ(en.Items[1].Count, 1);

        for (const auto& member : party.Members)
            member->Damage(1000);
        party.DropOverLoot(en);
        EXPECT_EQ(party.State, EOperationPartyState::Defeat);
        EXPECT_EQ(en.KilledParties, 1);
        // The last three items join the one in the open stack: 1 + 3 = 4.
        EXPECT_EQ(en.Items[1].Count, 4);
    }

    TEST_F(OperationPartyTest, TakesOneFlagAtATime)
    {
        OperationParty party;
        AnyItem flags(ECurrency::Flag, 2);
        party.TakeItems(flags);
        // One flag is taken per call, and the rest stays in the stack passed in, ready for the
        // second call.
        EXPECT_EQ(flags.Count, 1);
        party.TakeItems(flags);
        EXPECT_EQ(party.Flags, 2);
        ASSERT_EQ(party.HeroItems.size(), 1u);
        EXPECT_EQ(party.HeroItems[0].Count, 2);
    }

    TEST_F(OperationPartyTest, SixStacksOfEnemiesFollowAnOfficerOrAtLastABoss)
    {
        OperationEncounter en;
        en.Id = EOperationEncounter::Box;
        en.MaxForce = 10'000;
        en.Bosses = {{EMob::PCommandModule, 1}};
        for (int i = 0; i < 200; ++i)
        {
            // Force is set anew before each party so that the 200 runs begin alike.
            en.Force = 6000;
            const auto enemy = OperationParty::CreateEnemyParty(en, 1000);
            EXPECT_EQ(enemy->Members.size(), 6u);
            EXPECT_EQ(enemy->Lider->Id, EMob::EnemyOfficer);
        }
        en.Force = 4000;
        // With Force down at 4000 of 10,000 and 700 for the party, the boss leads and is struck
        // from the list, where the 200 parties before had left it.
        EXPECT_EQ(OperationParty::CreateEnemyParty(en, 700)->Lider->Id, EMob::PCommandModule);
        EXPECT_TRUE(en.Bosses.empty());
    }
}
