// The server's rounds at their fullest: a social map of 48 players with all its mines, lairs and many monsters, and an
// operation with 200 parties, most of them fighting. A round has to stay below 5 and 20 milliseconds; the slowest one
// counts. Beside each, for scale, packing what was played for the wire.

#include <cstdio>
#include <ctime>

#include "common/operations/LocationOperations.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayersCount.h"
#include "common/protocol/Serialization.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // Each Measure plays this many rounds, and one slow round among them is enough to fail.
        constexpr int Rounds = 200;

        // Of the processor: what else the machine does is not counted.
        template <class Work>
        double Milliseconds(Work work)
        {
            // std::clock counts the processor time of the whole process, all its threads together.
            // With a million ticks to the second, 2,500 ticks are 2.5 ms.
            const auto start = std::clock();
            work();
            return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
        }

        // Plays the rounds; true when the slowest one is fast enough.
        template <class Prepare, class Round>
        bool Measure(const char* name, double most, Prepare prepare, Round round)
        {
            double sum = 0, slowest = 0;
            for (int i = 0; i < Rounds; ++i)
            {
                // Runs before every round and outside the timed span. It makes up for what the
                // last round used up, so that late rounds are as full as early ones.
                prepare();
                const double taken = Milliseconds(round);
                sum += taken;
                slowest = std::max(slowest, taken);
            }
            std::printf("%-32s %7.2f ms, slowest %.2f, at most %.0f\n", name, sum / Rounds, slowest, most);
            // The limit itself is already too slow: a slowest round of exactly 5 ms fails a limit
            // of 5.
            return slowest < most;
        }

        // Packs once and only prints the time; it has no part in whether the program succeeds.
        template <class T>
        void MeasurePacking(const T& record)
        {
            std::printf("%-32s %7.2f ms\n", "  packed for the wire",
                        Milliseconds([&] { Serialization::ToBsonA(record); }));
        }

        // Keeps the map busy by filling up the monsters and giving idle persons something to do
        // before each round.
        bool MeasureSocialMap()
        {
            constexpr size_t monsters = 100;
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, 12);
            const auto prepare = [&]
            {
                // Adds only what is missing, so the first call makes up the whole number and later
                // ones replace losses.
                while (map->Monsters.size() < monsters)
                {
                    // The index is used twice: to pick the way and to tell the monster which one
                    // it is on. Both have to agree.
                    const int way = Util::Rand(static_cast<int>(map->WayOfMonsters.size()));
                    map->Monsters.push_back(MakeRef<SocialMapBuilding>(EBiom::Four, map->WayOfMonsters[way], way, 0,
                                                                       ESocialMapWay::Forward, Util::Rand(1, 5)));
                }
                map->ForAllPlayers(
                    [&](SocialMapPlayer& player)
                    {
                        // Only persons that stand in a biom with nothing in their queue get an
                        // order; those under way are left alone.
                        for (const auto& person : player.Persons)
                            if (person->IsInBiom() && person->Queue.empty())
                            {
                                const auto& building = *MathExtensions::RandomS(map->MineOrLair);
                                // An encounter can only be chosen from its own biom here. Anyone
                                // elsewhere is first sent to that biom and may get a new, random
                                // target once idle again.
                                if (person->Position == building.IdBiom)
                                    person->PersonMoveEncounter(building._id);
                                else
                                    person->PersonMoveBiom(building.IdBiom, 2);
                            }
                    });
            };
            const bool isFast = Measure("a round of a social map", 5, prepare, [&] { map->Raund(); });
            MeasurePacking(*map);
            return isFast;
        }

        // The number makes the player's id, "player7" for 7, by which MeasureOperation finds the
        // party again. Besides its leader, the party gets six kinds of members, each with the full
        // slot size.
        Ref<OperationParty> NewParty(int number)
        {
            auto party = MakeRef<OperationParty>();
            party->PlayerId = "player" + std::to_string(number);
            party->Lider = MakeRef<OperationPartyMember>(OperationParty::LiderOfficerCoef, EMob::Officer);
            for (const auto mob :
                 {EMob::DronBlue, EMob::DronRed, EMob::Loyalist, EMob::AllyRover, EMob::AllyStalker, EMob::AllyIroncon})
                party->AddMembers(mob, OperationParty::MaxPartySlotSize, 5);
            return party;
        }

        // Holds one operation with a party for each of the 200 players, and starts a new party
        // wherever one is missing or no longer active.
        bool MeasureOperation()
        {
            const PlayersCount players(200, 0);
            LocationOperations schedule;
            // The operation has to be in the schedule before OpenEncounters, which works on the
            // schedule.
            schedule.Operations.push_back(MakeRef<Operation>(*OperationTypeData::Type(EOperation::L5Kovcheg7), 0));
            schedule.OpenEncounters(players);
            auto& operation = *schedule.Operations[0];
            const auto prepare = [&]
            {
                // The null check stands first, as a player has no party before the first round.
                for (int i = 0; i < players.Players; ++i)
                    if (const auto party = operation.GetParty("player" + std::to_string(i));
                        !party || !party->IsActive())
                        operation.StartOperation(NewParty(i), 17);
            };
            const bool isFast = Measure("a round with 200 parties", 20, prepare, [&] { operation.Raund(players); });
            MeasurePacking(operation);
            return isFast;
        }
    }
}

int main()
{
    // The map's result is kept and the operation stands to the left of &&, so both are measured
    // and printed even when the map was too slow.
    const bool isMapFast = Trelvane::Common::MeasureSocialMap();
    return Trelvane::Common::MeasureOperation() && isMapFast ? 0 : 1;
}
