/*
 * Holds the table of the seven operations and finds one by its id. The first call to Operations
 * builds the table: each row's path text goes through the OperationType constructor, which links
 * points and steps, and the remaining fields are set before the entry is stored as const. Later
 * calls return the same map, so the references and pointers handed out stay usable while the
 * program runs.
 */
#include "common/operations/OperationTypeData.h"
#include "common/player/bonuses/EBonus.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    const OrderedMap<EOperation, Ref<const OperationType>>& OperationTypeData::Operations()
    {
        // The lambda runs once, when the function is first entered, and the language makes that
        // initialisation safe against concurrent first calls.
        static const auto operations = []
        {
            using enum EOperation;
            OrderedMap<EOperation, Ref<const OperationType>> types;
            // Adds one row. The hours go into Time, which GetTime turns into seconds: 24 gives
            // 86400. An id used twice would replace the earlier entry.
            const auto add = [&](EOperation id, const char* path, int hours, std::vector<int> startDay,
                                 EOperationMember lider, std::vector<EMob> specSlots, std::vector<EBonus> bonuses)
            {
                // OperationType cannot be copied, as its steps point into its own Points, so it is
                // created in place and only the Ref moves into the map.
                auto type = MakeRef<OperationType>(id, path);
                type->Location = ELocation::L5Kovcheg;
                type->Time = hours;
                type->StartDay = std::move(startDay);
                type->Lider = lider;
                type->SpecSlots = std::move(specSlots);
                type->Bonuses = std::move(bonuses);
                // The map holds Refs to const, so every field has to be set above this line.
                types[id] = std::move(type);
            };
            // clang-format off
            add(L5Kovcheg1, "0-1-5,1-2-4,2-5-3,0-3-4,3-4-3,4-5-3,3-5-4,5-6-2",
                24, {1, 3, 5}, EOperationMember::Loyalist, {}, {EBonus::SCatapult, EBonus::SBochka});
            // Runs on Tuesday, Thursday and Saturday, the days between those of L5Kovcheg1. The
            // highest Next is 6, so the catalogue must supply six points.
            add(L5Kovcheg2, "0-1-3,1-2-3,2-5-3,0-3-5,3-4-4,4-5-4,5-6-1",
                24, {2, 4, 6}, EOperationMember::Loyalist, {}, {EBonus::SCatapult, EBonus::STeplica});
            // No start day is listed here. The highest Next is 7, which calls for seven catalogue
            // points.
            add(L5Kovcheg3, "0-1-3,1-2-3,2-4-3,4-6-3,0-1-3,1-3-4,3-5-3,5-4-4,6-7-1",
                24, {}, EOperationMember::Loyalist, {}, {EBonus::SCatapult, EBonus::SHowitzer});
            // Two branches leave the start, to 3 and to 1. Points 14 and 15 have no step forward,
            // so the graph has two ends.
            add(L5Kovcheg4, "0-3-6,3-4-6,4-5-5,5-6-3,6-8-3,8-11-10,0-1-5,1-2-4,2-9-8,9-10-5,10-11-8,10-13-5,13-11-7,6-9-7,2-7-3,7-9-6,6-12-3,12-14-1,11-15-1",
                48, {5}, EOperationMember::HeroTopDay, {EMob::DronRed, EMob::AllyIroncon}, {EBonus::SCatapult, EBonus::SBochka});
            // Numbers do not have to grow along a route: 13-11-6 and 7-5-3 are forward steps as
            // well. The ends are 14 and 15.
            add(L5Kovcheg5, "0-1-4,1-3-4,3-6-5,6-13-5,13-11-6,11-8-6,8-10-5,3-5-6,5-11-7,7-5-3,1-2-4,2-7-5,7-8-6,2-4-6,4-9-6,9-12-8,12-8-6,12-14-1,10-15-1",
                48, {2}, EOperationMember::HeroTopCP, {EMob::DronBlue, EMob::AllyIroncon}, {EBonus::SCatapult, EBonus::SKuznica});
            // 6-8-6 and 8-6-12 are two separate forward steps, so each way between 6 and 8 has its
            // own time, besides the back steps the constructor adds.
            add(L5Kovcheg6, "0-1-5,1-3-4,1-4-5,4-5-6,5-9-5,9-11-4,11-14-5,14-16-7,16-18-4,18-19-7,11-12-4,12-13-4,13-15-6,15-17-12,17-19-6,1-6-8,6-8-6,8-6-12,8-10-7,1-2-5,2-7-7,7-8-5,19-21-1,10-20-1",
                72, {1}, EOperationMember::Officer, {EMob::DronRed, EMob::AllyStalker}, {EBonus::SCatapult, EBonus::SHowitzer});
            // Point 4 is entered from 6 and 8 and has no forward step out, so it can be left only
            // by the back steps. The highest Next is 20, which makes 21 points with the start.
            add(L5Kovcheg7, "0-1-4,1-2-4,2-7-5,7-12-7,12-14-5,14-15-5,15-17-5,1-3-5,3-5-4,3-8-4,5-6-5,6-10-5,10-9-9,9-13-6,13-16-8,16-15-4,6-4-5,10-11-7,8-4-4,8-18-6,18-11-4,11-12-5,10-19-1,17-20-1",
                72, {4}, EOperationMember::Officer, {EMob::AllyDroidX1, EMob::AllyStalker}, {EBonus::SCatapult, EBonus::SHowitzer});
            // clang-format on
            return types;
        }();
        return operations;
    }

    const OperationType* OperationTypeData::Type(EOperation id)
    {
        // The pointer is borrowed from the static table; callers must not delete it.
        return CollectionsExtensions::TryGetValueOrDefaultLog(Operations(), id).get();
    }
}
