/*
 * Lets small parties fight one another and reads the outcome from the hits kept in the party's
 * FightHistory. The party under test holds its opponent in Enemy, which must be set before Fight
 * is called. Hits stand in the order in which they were struck, and IsEnemy tells the two sides
 * apart.
 */
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/terra/EMob.h"
#include "common/util/CLog.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        OperationParty PartyOf(EMob mob, int count)
        {
            OperationParty party;
            party.AddMembers(mob, count, 0);
            return party;
        }

        const OperationEncounterType& Plain()
        {
            return *OperationEncounterTypeData::Type(EOperationEncounter::Start);
        }
    }

    TEST(OperationFightTest, DronesTearDownBuildings)
    {
        for (int hits = 0; hits < 5;) // the buildings may dodge
        {
            auto party = PartyOf(EMob::DronBlue, 10);
            party.Enemy = MakeRef<OperationParty>(PartyOf(EMob::PIonDrill, 15));
            party.Fight(Plain(), false);
            const auto& hit = *party.FightHistory->Hits.at(0);
            // Only a plain attack has fixed numbers, so other outcomes are thrown away and a new
            // pair of parties is set up until five such hits were seen.
            if (hit.Attack != EOperationAttackState::Attack)
                continue;
            ++hits;
            EXPECT_EQ(hit.CP, 360);
            EXPECT_EQ(hit.Count, 12);
        }
    }

    TEST(OperationFightTest, StrikesInTheOrderOfInitiative)
    {
        auto party = PartyOf(EMob::PPowerFence, 20); // slow, with many counter-strikes
        party.AddMembers(EMob::DronRed, 20, 0);
        party.Enemy = MakeRef<OperationParty>(PartyOf(EMob::Officer, 20));
        party.Fight(Plain(), false);
        const auto& hits = party.FightHistory->Hits;
        EXPECT_TRUE(hits.at(0)->IsEnemy);
        std::vector<int> own;
        for (const auto& hit : hits)
            if (!hit->IsEnemy)
                own.push_back(hit->Pos);
        // The fences joined first and hold position 0, so a last own hit from there shows that the
        // order of joining does not decide.
        EXPECT_EQ(own.back(), 0);
        EXPECT_EQ(party.FightHistory->Enemy->Members[0]->Count, 20); // as it was before
    }

    TEST(OperationFightTest, WhoIsCaughtOnlyStrikesBackAndNotForEver)
    {
        auto party = PartyOf(EMob::PPowerFence, 20);
        // With a million Hp neither stack dies within eight rounds, so the strikes can run out for
        // no other reason than their limit.
        party.Members[0]->Hp = 1'000'000;
        party.Enemy = MakeRef<OperationParty>(PartyOf(EMob::Officer, 20));
        party.Enemy->Members[0]->Hp = 1'000'000;
        std::vector<int> strikes;
        for (int i = 0; i < 8; ++i)
        {
            party.Fight(Plain(), true);
            strikes.push_back(static_cast<int>(
                std::ranges::count(party.FightHistory->Hits, false, [](const auto& hit) { return hit->IsEnemy; })));
        }
        // The same party fights on, so its counter-strikes are used up across the calls: six
        // rounds with one, then none.
        EXPECT_EQ(strikes, (std::vector{1, 1, 1, 1, 1, 1, 0, 0}));
    }

    TEST(OperationFightTest, AFightWithoutAnEnemyIsReported)
    {
        int errors = 0;
        // The handler holds a reference to a local counter, so the subscribers must be dropped
        // before the test returns.
        CLog::OnError.Add([&](const std::string&, EColor) { ++errors; });
        auto party = PartyOf(EMob::DronRed, 1);
        party.Fight(Plain(), false);
        CLog::DropSubscribers();
        EXPECT_EQ(errors, 1);
        EXPECT_EQ(party.Raund, 0);
    }
}
