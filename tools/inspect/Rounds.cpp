/*
 * Runs two simulations round by round, one of a social map and one of an operation, and prints
 * just the rounds that changed something. Both note the state before a round, let the round change
 * the objects in place, and compare afterwards. For the map the notes are texts of the buildings;
 * for the operation they are the party's position and its fight counter.
 */
#include "Rounds.h"

#include <fmt/format.h>

#include "common/operations/LocationOperations.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayersCount.h"
#include "common/player/Times.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

using namespace Trelvane::Common;

namespace Trelvane::Inspect
{
    namespace
    {
        // With a monster added in each fifth round, 200 rounds bring 40 of them.
        constexpr int Rounds = 200;

        // The text is both the output and the means of comparison, so a change in a value that is
        // not printed here goes unnoticed.
        std::string StateOf(const SocialMapBuildingBiom& biom)
        {
            const auto& building = *biom.building;
            return fmt::format("{:<28} {:<9} level {}, strength {}", BiomInfo::Name(building.IdBiom),
                               NameOf(building.TypeBuilding), biom.LevelBuilding, building.CountStrength);
        }

        void AddMonster(SocialMapInfo& map)
        {
            // The number is used as an index, so the map needs at least one way. The entry and its
            // index are passed on together and have to match.
            const int way = Util::Rand(static_cast<int>(map.WayOfMonsters.size()));
            map.Monsters.push_back(MakeRef<SocialMapBuilding>(EBiom::None, map.WayOfMonsters[way], way, 0,
                                                              ESocialMapWay::Forward, Util::Rand(1, 5)));
        }

        Ref<OperationParty> StrongParty()
        {
            auto party = MakeRef<OperationParty>();
            party->PlayerId = "tester";
            party->Lider = MakeRef<OperationPartyMember>(OperationParty::LiderOfficerCoef, EMob::Officer);
            for (const auto mob :
                 {EMob::DronBlue, EMob::DronRed, EMob::Loyalist, EMob::AllyRover, EMob::AllyStalker, EMob::AllyIroncon})
                party->AddMembers(mob, OperationParty::MaxPartySlotSize, 5);
            return party;
        }

        // Adds up the hits in the party's history. Both sides share the counts of hits and dodges,
        // while the points are split by who struck.
        void PrintFight(int round, const OperationParty& party, const OperationEncounter& en)
        {
            int hits = 0, dodges = 0, dealt = 0, taken = 0;
            for (const auto& hit : party.FightHistory->Hits)
            {
                // An entry is either a dodge or a hit, but its CP is added in both cases. Own hits
                // of 10 and 7 and an enemy dodge entry of 0 give 2 hits, 1 dodge, 17 dealt and 0
                // taken.
                ++(hit->Attack == EOperationAttackState::Uklon ? dodges : hits);
                (hit->IsEnemy ? taken : dealt) += hit->CP;
            }
            fmt::print("{:>4}  {}: {} hits, {} dodges, {} dealt, {} taken; force {} of {}\n", round,
                       TextLocalExt::Name(en.Id), hits, dodges, dealt, taken, en.Force, en.MaxForce);
        }
    }

    void PrintSocialMap()
    {
        const auto map = SocialMapSample::Create(ELocation::L5Kovcheg);
        fmt::print("{}\n\n", map->DebugInfo());
        for (int round = 1; round <= Rounds; ++round)
        {
            // Added before the round is played, so a new monster already takes part in it.
            if (round % 5 == 0)
                AddMonster(*map);
            // Matched by position afterwards, so a round must neither reorder nor remove
            // buildings. Pointers would not do, as the old state would be gone.
            std::vector<std::string> before;
            for (const auto& biom : map->BuildingBiomsData)
                before.push_back(StateOf(*biom));
            map->Raund();
            for (size_t i = 0; i < before.size(); ++i)
                if (const auto now = StateOf(*map->BuildingBiomsData[i]); now != before[i])
                    fmt::print("{:>4}  {}\n", round, now);
        }
        fmt::print("\n{} monsters are on their way\n", map->Monsters.size());
    }

    void PrintOperation(std::string_view kind)
    {
        const auto id = kind.empty() ? EOperation::L5Kovcheg1 : MathExtensions::TryParseToEnum<EOperation>(kind, true);
        // None is turned away before the lookup, and an id without a type ends in the same
        // message.
        const auto* type = id == EOperation::None ? nullptr : OperationTypeData::Type(id);
        if (!type)
            return fmt::print("There is no operation {}.\n", kind);

        const PlayersCount one(1, 0);
        LocationOperations schedule;
        // Starts at Times::Now, which main sets before it runs a command.
        schedule.Operations.push_back(MakeRef<Operation>(*type, Times::Now));
        schedule.OpenEncounters(one);
        // A reference to the object that the schedule holds, so the schedule has to live as long
        // as it is used.
        auto& operation = *schedule.Operations.front();
        const auto party = StrongParty();
        // The goal is the position of the final point. Of several, the later in the list wins:
        // with final points at 7 and then 9 it is 9. Without one it stays 0.
        int last = 0;
        for (const auto& point : type->Points)
            if (point.Type == EOperationPoint::Final)
                last = point.Pos;
        operation.StartOperation(party, last);
        for (int round = 1; round <= operation.GetRounds() && party->IsActive(); ++round)
        {
            // A move shows as a new Prev and a fight as a new Raund, so a round may print both
            // lines, one or none.
            const int from = party->Prev, fights = party->Raund;
            operation.Raund(one);
            if (party->Prev != from)
                fmt::print("{:>4}  at point {}\n", round, party->Prev);
            if (party->Raund != fights)
                PrintFight(round, *party, operation.GetEncounter(*party));
        }
        // Reached both when the rounds run out and when the party is no longer active; the state
        // tells which it was.
        fmt::print("\n{} at point {}, {} units\n", NameOf(party->State), party->Prev, party->GetSize());
        for (const auto& item : party->HeroItems)
            fmt::print("  {} x {}\n", TextLocalExt::Name(item), item.Count);
        for (const auto& item : party->GetMembersItems())
            fmt::print("  {} x {}\n", TextLocalExt::Name(item), item.Count);
    }
}
