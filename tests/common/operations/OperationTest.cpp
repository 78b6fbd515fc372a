/*
 * Plays rounds of a whole operation and checks where the parties stand, whom they meet and what
 * they bring home. AddParty makes a party with a leader and two stacks and starts it toward a
 * target, and Raund then moves the operation on by one round. Tests of the march use points
 * without enemies, others fight, and the last one goes through the schedule and plays an operation
 * out. Position is read from Prev and Next: Prev is the point last reached, Next the one ahead.
 */
#include "common/operations/Operation.h"

#include "common/operations/LocationOperations.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationInfo.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayersCount.h"
#include "common/player/CommonEvents.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    namespace
    {
        const PlayersCount Players{2, 1000};

        // The units are counted per stack: with 5 the party has 5 drones, 5 loyalists and a
        // leader, 11 in all. A target of -1 means that none is given.
        Ref<OperationParty> AddParty(Operation& operation, const std::string& player, int target, int units = 10)
        {
            auto party = MakeRef<OperationParty>();
            party->PlayerId = player;
            party->Lider = MakeRef<OperationPartyMember>(OperationParty::LiderOfficerCoef, EMob::Officer);
            party->AddMembers(EMob::DronBlue, units, 0);
            party->AddMembers(EMob::Loyalist, units, 0);
            operation.StartOperation(party, target);
            return party;
        }

        // Everything is captured and empty: parties walk freely.
        Operation Peaceful(EOperation id)
        {
            Operation operation(*OperationTypeData::Type(id), 0);
            for (const auto& en : operation.Encounters)
                en->Id = EOperationEncounter::Tumb;
            return operation;
        }
    }

    TEST(OperationTest, PartiesTakeTheirTimeOnTheWay)
    {
        struct Case
        {
            int From, To, Rounds;
        };
        // A way may cost different times in its two directions: 1 to 2 takes four rounds, the way
        // back one.
        for (const auto& [from, to, rounds] : {Case{1, 2, 4}, {2, 1, 1}, {0, 1, 5}})
        {
            auto operation = Peaceful(EOperation::L5Kovcheg1);
            const auto party = AddParty(operation, "a", to);
            party->SetEncounterPos(from);
            // This round is spent on departing and comes on top of the rounds in the table.
            operation.Raund(Players); // sets out
            EXPECT_EQ(party->Next, to);
            for (int i = 0; i < rounds; ++i)
            {
                EXPECT_EQ(party->Prev, from) << from << "-" << to << " " << i;
                operation.Raund(Players);
            }
            EXPECT_EQ(party->Prev, to) << from << "-" << to;
        }
    }

    TEST(OperationTest, AForcedMarchIsNeededOnlyWhileItSavesARound)
    {
        struct Case
        {
            int From, To, Time, Marches;
            bool Helps;
        };
        // The first two rows differ in the marches already made, the last two in Time by a single
        // round, and in both pairs the answer flips.
        for (const auto& [from, to, time, marches, helps] :
             {Case{1, 2, 2, 0, true}, {1, 2, 2, 1, false}, {2, 1, 3, 0, false}, {2, 1, 4, 0, true}})
        {
            auto operation = Peaceful(EOperation::L5Kovcheg1);
            const auto party = AddParty(operation, "a", to);
            party->Prev = from;
            party->Next = to;
            party->Time = time;
            party->CountMarchThrow = marches;
            EXPECT_EQ(operation.HelpsMarch(*party), helps) << from << "-" << to << " " << time;
        }
        auto operation = Peaceful(EOperation::L5Kovcheg1);
        const auto party = AddParty(operation, "a", 1);
        EXPECT_TRUE(operation.HelpsMarch(*party)) << "it sets out over five rounds";
        party->SetEncounterPos(1);
        party->Time = 9;
        EXPECT_FALSE(operation.HelpsMarch(*party)) << "it has arrived long ago";
    }

    TEST(OperationTest, APartyWithoutATargetWaitsBeforeItWanders)
    {
        auto operation = Peaceful(EOperation::L5Kovcheg1);
        const auto party = AddParty(operation, "a", -1);
        for (int i = 0; i < 6; ++i)
            operation.Raund(Players);
        EXPECT_TRUE(party->IsInEncounter(0));
        operation.Raund(Players);
        EXPECT_TRUE(party->Next == 1 || party->Next == 3);
    }

    TEST(OperationTest, AnOrderLastsThreeRounds)
    {
        auto operation = Peaceful(EOperation::L5Kovcheg1);
        const auto party = AddParty(operation, "a", 1);
        party->SetEncounterPos(1);
        // The order names the point where the party already stands, so no walking mixes with the
        // countdown.
        party->SetTargetByCommander(1);
        for (const int left : {2, 1, 0})
        {
            // State is checked before the round and CommandTime after it, so the order still holds
            // at the beginning of the third round and is gone after it.
            EXPECT_EQ(party->State, EOperationPartyState::ByCommander);
            operation.Raund(Players);
            EXPECT_EQ(party->CommandTime, left);
        }
        EXPECT_EQ(party->State, EOperationPartyState::Target);
    }

    TEST(OperationTest, EnemiesAreSharedBySize)
    {
        Operation operation(*OperationTypeData::Type(EOperation::L5Kovcheg1), 0);
        const auto small = AddParty(operation, "a", 1, 5), big = AddParty(operation, "b", 1, 20);
        small->SetEncounterPos(1);
        big->SetEncounterPos(1);
        operation.Raund(Players);
        const auto& en = *operation.Encounters[1];
        EXPECT_EQ(en.MaxForce, 2 * Players.GetForce());
        EXPECT_EQ(en.PartiesIn, 2);
        EXPECT_EQ(en.EnemyPartes, 2);
        // The history shows the enemy as it was before the fight, so losses do not make a stack
        // look smaller.
        const auto fits = [](const OperationParty& party, int share)
        {
            for (const auto& stack : party.FightHistory->Enemy->Members) // one unit comes however strong it is
                EXPECT_TRUE(stack->Count == 1 || stack->GetCp() <= static_cast<float>(share) / 2) << share;
        };
        // A force of 2000 is split over 52 units, 11 in the small party and 41 in the big one: 423
        // and 1576 by integer division, plus 1 for rounding. Half of that bounds a stack, so 212
        // for the small party.
        fits(*small, 11 * 2000 / 52 + 1);
        fits(*big, 41 * 2000 / 52 + 1);
    }

    // From the start to the loot of the last point: the party walks, fights, takes what lies there and goes on.
    TEST(OperationTest, IsPlayedFromStartToLoot)
    {
        const PlayersCount one{1, 500};
        LocationOperations schedule;
        schedule.Operations.push_back(MakeRef<Operation>(*OperationTypeData::Type(EOperation::L5Kovcheg1), 0));
        schedule.OpenEncounters(one);
        auto& operation = *schedule.Operations[0];
        const auto party = AddParty(operation, "a", 5, 20);
        for (const auto mob : {EMob::DronRed, EMob::AllyRover, EMob::AllyStalker, EMob::AllyIroncon})
            party->AddMembers(mob, 20, 5);

        std::set<OperationEncounter*> captured;
        // The set counts a point once even if its capture is reported again. The handler refers to
        // this local set, hence the Clear after the last round.
        CommonEvents::OnOperationEncounterCapture.Set([&](OperationEncounter& en, const auto&)
                                                      { captured.insert(&en); });
        for (int round = 0; round < operation.GetRounds(); ++round)
            operation.Raund(one);
        CommonEvents::OnOperationEncounterCapture.Clear();

        EXPECT_EQ(captured.size(), 3u); // on the way over the points 1 and 2 to 5
        EXPECT_EQ(operation.Encounters[5]->State, EOperationEncounterState::Captured);
        EXPECT_TRUE(party->IsInEncounter(5));
        EXPECT_EQ(party->Flags, 2);
        EXPECT_GT(party->GetResults().Dmg, 0);
        EXPECT_FALSE(party->GetMembersItems().empty());
        // Hero items reach the results by this call, so it must come before they are read.
        party->HeroItemsToResults();
        EXPECT_FALSE(party->GetResults().Items.empty());
    }
}
