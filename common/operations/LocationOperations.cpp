/*
 * Keeps the list of a location's operations rolling forward. UpdateOperations takes out those that
 * have ended and has AddOperationsByDays put in new ones for the weekdays on which each type
 * starts. OpenEncounters then prepares the encounters that are still hidden, and players get their
 * own view of the list through GetPlayerOperations.
 */
#include "common/operations/LocationOperations.h"

#include <algorithm>
#include <cstdlib>

#include <fmt/chrono.h>

#include "base/Records.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/operations/PlayersCount.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/terra/ELocation.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(LocationOperations, PlayersCount)

    namespace
    {
        constexpr int SecondsInDay = 86'400;
        constexpr int StartHour = 12;
        constexpr int DaysAhead = 12;

        // Used just inside CLOG, so it may be left without a use where that macro drops its
        // arguments.
        [[maybe_unused]] std::string DayText(DateTime d)
        {
            const auto fields = d.Split();
            // The format reads just these three fields. Months count from 0 in tm, so March, 3,
            // becomes 2.
            std::tm tm{};
            tm.tm_mon = fields.Month - 1;
            tm.tm_mday = fields.Day;
            tm.tm_wday = fields.DayOfWeek;
            return fmt::format("{:%A %B %d}", tm);
        }
    }

    int PlayersCount::GetForce() const
    {
        constexpr int forceOfPlayer = 500;
        // Each player counts for at least 500: 4 players with a CP of 1500 give 2000, with a CP of
        // 9000 they give 9000.
        return std::max(CP, Players * forceOfPlayer);
    }

    LocationOperations::LocationOperations() : LocationOperations(ELocation::L5Kovcheg) {}

    LocationOperations::LocationOperations(ELocation l) : Location(l)
    {
        // The name of the location is the key, so there is one record for each location.
        _id = NameOf(l);
    }

    // In force: the one that is open; this may begin in some days.
    Ref<Operation> LocationOperations::GetOperation(EOperation operation) const
    {
        return CollectionsExtensions::Find(Operations, [&](const auto& held) { return held->Id == operation; });
    }

    PlayerOperations LocationOperations::GetPlayerOperations(const std::string& playerId) const
    {
        PlayerOperations result;
        // Operations that have not begun are sent too. One that ends this very second is left out
        // here, though UpdateOperations still keeps it.
        for (const auto& operation : Operations)
            if (operation->GetEndTime() > Times::Now)
                result.Operations.push_back(operation->ToSend(playerId));
        return result;
    }

    void LocationOperations::ForeachOperation(const std::function<void(const Ref<Operation>&)>& action)
    {
        // The size is tested again because an action may remove more than one. The action gets a
        // Ref of its own, which keeps the operation alive after it has left the list.
        for (auto i = Operations.size(); i-- > 0;)
            if (i < Operations.size())
                action(Ref<Operation>(Operations[i]));
    }

    void LocationOperations::UpdateOperations(const std::function<void(const Ref<Operation>&)>& onOperationEnd)
    {
        ForeachOperation(
            [&](const Ref<Operation>& operation)
            {
                if (operation->GetEndTime() >= Times::Now)
                    return;
                // Removed before the callback, which thus sees the list without it. The reference
                // is to the copy made by ForeachOperation, not to an element that erase would
                // move.
                std::erase(Operations, operation);
                if (onOperationEnd)
                    onOperationEnd(operation);
            });
        // From noon today up to, but without, midnight twelve days on: the last start is at noon
        // of the eleventh day after today.
        const auto today = Times::GlobalSecondToDateTime().ToLocal().Date();
        AddOperationsByDays(today.AddSeconds(StartHour * 3600), today.AddSeconds(DaysAhead * SecondsInDay));
    }

    void LocationOperations::AddOperationsByDays(DateTime from, DateTime to)
    {
        // The types of this location are the same for each day, so they are picked once.
        std::vector<Ref<const OperationType>> types;
        for (const auto& [id, type] : OperationTypeData::Operations())
            if (type->Location == Location)
                types.push_back(type);
        CLOG(Info, fmt::format("Try Start operations: {0}/{1}", Operations.size(), types.size()));

        for (auto d = from; d < to; d.Ticks += DateTime::TicksInDay)
        {
            const int day = d.Split().DayOfWeek;
            const int start = Times::ToGlobalSecond(d);
            for (const auto& type : types)
            {
                // Keeps repeated calls from adding an operation twice, even if its start has
                // shifted by some hours. The limit is inclusive: with one held on Monday noon, the
                // same type is passed over on Tuesday noon, but not on Wednesday.
                const auto isNear = [&](const auto& held)
                { return held->Id == type->Id && std::abs(held->Start - start) <= SecondsInDay; };
                if (std::ranges::find(type->StartDay, day) == type->StartDay.end() ||
                    std::ranges::any_of(Operations, isNear))
                    continue;
                // Added at once, so that isNear sees it when the next day is looked at.
                Operations.push_back(MakeRef<Operation>(*type, start));
                CLOG(Info, fmt::format("Start operation: {0} {1}", NameOf(type->Id), DayText(d)));
            }
        }
    }

    void LocationOperations::OpenEncounters(const PlayersCount& pc)
    {
        for (const auto& operation : Operations)
            for (const auto& point : operation->Type().Points)
            {
                auto& en = operation->GetEncounter(point.Pos);
                // Encounters that are open or captured keep their state, so this can be called
                // again at any time.
                if (en.State != EOperationEncounterState::Hide)
                    continue;
                en.Init(point, pc);
                en.State = EOperationEncounterState::Open;
            }
    }

    void LocationOperations::OnPlayerLeave(const Player& player)
    {
        // The player may have a party in several operations; where he has none, nothing happens.
        for (const auto& operation : Operations)
            operation->RemoveParty(player._id);
    }
}
