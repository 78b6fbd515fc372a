/*
 * Keeps timed events by type and owner, and calls the owner's handlers when fire times have
 * passed. Update, at most once a second, raises the periodic events and then runs CheckEvents,
 * which hands each event with live handlers to Deliver; an event without them waits in the list
 * until somebody subscribes. Update goes by engine time but fire times by the local clock, so time
 * that passed while the program was off counts after Load. Load brings back Events alone, so
 * handlers must subscribe in each run.
 */
#include "common/timers/TimerRestore.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "base/Records.h"
#include "common/protocol/Serialization.h"
#include "common/timers/TimerRestoreSystem.h"
#include "common/util/Saver.h"

namespace Trelvane::Common
{
    RECORDS(TimerEvents)

    namespace
    {
        constexpr const char* TimerPath = "Timers";

        template <class List>
        auto OfOwner(List& list, const std::string& owner)
        {
            return std::ranges::find_if(list, [&](const auto& item) { return item.Owner == owner; });
        }

        // A fire time equal to now is due. Deliver both counts and erases by this test, so the
        // boundary is the same for both.
        bool IsDue(int64_t fireTime, int64_t now)
        {
            return fireTime <= now;
        }
    }

    TimerRestore TimerRestore::I;
    Event<> TimerRestore::EverySecond;
    Event<> TimerRestore::Every5Seconds;
    Event<> TimerRestore::Every60Seconds;

    void TimerRestore::Update()
    {
        if (Times::TimeFromStartup - lastCheckTime_ < 1)
            return;
        lastCheckTime_ = Times::TimeFromStartup;
        // Counts checks, not real seconds: after a pause of 10 seconds it rises by 1.
        ++secondCount_;
        EverySecond();
        if (secondCount_ % 5 == 0)
            Every5Seconds();
        if (secondCount_ % 60 == 0)
            Every60Seconds();
        CheckEvents();
        TimerRestoreSystem::I.CheckEvents();
    }

    // A negative count makes an endless event, zero does nothing. A known owner's event takes the
    // new period and keeps its fire times: if the last is at now + 60 s, period 30 and count 2 add
    // now + 90 s and now + 120 s.
    void TimerRestore::AddEvent(const std::string& owner, ETimer type, int period, int count)
    {
        if (count == 0)
            return;
        auto& list = Events[type];
        list.EventType = type;
        const auto known = OfOwner(list.Events, owner);
        auto& event = known == list.Events.end() ? list.Events.emplace_back() : *known;
        event.Period = period;
        event.IsInfinity = count < 0;
        event.Owner = owner;
        for (; count > 0; --count)
            event.AddPeriod();
        // An endless event that already has a fire time keeps it, so adding it again does not put
        // off the next delivery.
        if (event.IsInfinity && event.FireTime.empty())
            event.AddPeriod();
    }

    int TimerRestore::CalcEventCount(int64_t deltaTime, int period, int& nextEventAfterSec)
    {
        const auto seconds = std::llrint(static_cast<double>(deltaTime) / DateTime::TicksInSecond);
        const int64_t length = std::max(period, 1);
        // Rounds down, where / rounds toward zero, so that the rest is never negative: -130
        // seconds at length 60 give -2 with a rest of -10, corrected to -3, which leaves 50
        // seconds to the next.
        const auto count = seconds / length - (seconds % length < 0);
        nextEventAfterSec = static_cast<int>(seconds - length * count);
        return static_cast<int>(count);
    }

    // Handlers may add and remove events, so every step looks the event up again.
    void TimerRestore::CheckEvents()
    {
        const auto now = RestoreTimerEvent::LocalNow();
        std::set<std::string> served;
        for (size_t t = 0; t < Events.size(); ++t)
        {
            const auto type = (Events.begin() + static_cast<ptrdiff_t>(t))->first;
            // Taken before the handlers run, so events they append wait for the next pass; the
            // second test below covers a list that has shrunk.
            const auto count = Events[type].Events.size();
            for (size_t i = 0; i < count && i < Events[type].Events.size(); ++i)
            {
                // A copy, as a handler that adds an event may move the vector's elements.
                const auto event = Events[type].Events[i];
                const auto handlers = HandlersOf(event.Owner, type);
                if (handlers.empty())
                    continue;
                served.insert(event.Owner);
                Deliver(event, type, now, handlers);
            }
            // Empty events go only for owners served in this pass, under this type or an earlier
            // one; the rest stay for AddEvent to reuse.
            std::erase_if(Events[type].Events, [&](const RestoreTimerEvent& event)
                          { return event.FireTime.empty() && served.contains(event.Owner); });
        }
    }

    void TimerRestore::Deliver(const RestoreTimerEvent& event, ETimer type, int64_t now,
                               const std::vector<Handler>& handlers)
    {
        const auto call = [&](int count)
        {
            // Asked again before each call, since an earlier call may have ended the life of a
            // later handler.
            for (const auto& handler : handlers)
                if (handler && handler.IsAlive())
                    handler(event.Owner, count);
        };
        // Above 0 it also means that FireTime has a front() to read below.
        const auto due = std::ranges::count_if(event.FireTime, [&](int64_t time) { return IsDue(time, now); });
        if (due == 0)
            return;
        if (!event.IsInfinity)
        {
            for (auto i = due; i > 0; --i)
                call(1);
            if (auto* same = Find(event.Owner, type))
                std::erase_if(same->FireTime, [&](int64_t time) { return IsDue(time, now); });
            return;
        }
        int next = 0;
        // Counted from the fire time backwards: periods begun since then, the one that begins with it included.
        const int passed = -CalcEventCount(event.FireTime.front() - now, event.Period, next);
        // Overdue by 0.3 seconds rounds to 0 periods, yet one delivery is due; overdue by 130
        // seconds with period 60 gives 3 in one call.
        call(std::max(passed, 1));
        if (auto* same = Find(event.Owner, type))
        {
            // Cleared first, so that AddPeriod counts from now and not from the old fire time. A
            // next of 0 makes it take the whole Period.
            same->FireTime.clear();
            same->AddPeriod(next);
        }
    }

    void TimerRestore::Subscribe(const std::string& owner, ETimer eventType, const Handler& handler)
    {
        auto& subscribers = handlers_[eventType];
        const auto known = OfOwner(subscribers, owner);
        auto& handlers =
            (known == subscribers.end() ? subscribers.emplace_back(Subscriber{owner, {}}) : *known).Handlers;
        // A handler subscribed twice is kept once.
        if (std::ranges::find(handlers, handler) == handlers.end())
            handlers.push_back(handler);
    }

    void TimerRestore::UnSubscribe(const std::string& owner, ETimer eventType, const Handler& handler)
    {
        auto* subscribers = handlers_.TryGet(eventType);
        if (!subscribers)
            return;
        if (const auto known = OfOwner(*subscribers, owner); known != subscribers->end())
        {
            std::erase(known->Handlers, handler);
            if (known->Handlers.empty())
                subscribers->erase(known);
        }
        if (subscribers->empty())
            handlers_.erase(eventType);
    }

    void TimerRestore::UnSubscribe(const std::string& owner, ETimer eventType)
    {
        if (auto* subscribers = handlers_.TryGet(eventType))
            if (const auto known = OfOwner(*subscribers, owner); known != subscribers->end())
                subscribers->erase(known);
    }

    TimeSpan TimerRestore::GetNearestEventTime(const std::string& owner, ETimer eventType) const
    {
        const auto* event = Find(owner, eventType);
        return event ? event->GetNearestTime() : TimeSpan::zero();
    }

    void TimerRestore::RemoveEventAtPos(const std::string& owner, ETimer eventType, int i)
    {
        auto* event = Find(owner, eventType);
        const int count = event ? static_cast<int>(event->FireTime.size()) : 0;
        // -1 means the last fire time: with three of them it becomes 2, and on an empty list it
        // stays -1, so nothing is removed or saved.
        const int index = i == -1 ? count - 1 : i;
        if (index < 0 || index >= count)
            return;
        event->FireTime.erase(event->FireTime.begin() + index);
        Save();
    }

    // The event itself stays, without fire times, until CheckEvents drops it.
    void TimerRestore::RemoveAllEvents(const std::string& owner, ETimer eventType)
    {
        if (auto* event = Find(owner, eventType))
            event->FireTime.clear();
        Save();
    }

    void TimerRestore::Save() const
    {
        Saver::I->Save<TimerEvents>(TimerPath, *this);
    }

    void TimerRestore::Load()
    {
        Events = Saver::I->Load<TimerEvents>(TimerPath).value_or(TimerEvents()).Events;
    }

    std::string TimerRestore::DebugString() const
    {
        return "Events:\n" + Serialization::ToJsonMin(Events);
    }

    const RestoreTimerEvent* TimerRestore::Find(const std::string& owner, ETimer type) const
    {
        const auto* list = Events.TryGet(type);
        if (!list)
            return nullptr;
        const auto known = OfOwner(list->Events, owner);
        return known == list->Events.end() ? nullptr : &*known;
    }

    RestoreTimerEvent* TimerRestore::Find(const std::string& owner, ETimer type)
    {
        return const_cast<RestoreTimerEvent*>(std::as_const(*this).Find(owner, type));
    }

    // Returns a copy, so handlers may subscribe and unsubscribe while Deliver walks it.
    std::vector<TimerRestore::Handler> TimerRestore::HandlersOf(const std::string& owner, ETimer type) const
    {
        const auto* subscribers = handlers_.TryGet(type);
        if (!subscribers)
            return {};
        const auto known = OfOwner(*subscribers, owner);
        auto handlers = known == subscribers->end() ? std::vector<Handler>() : known->Handlers;
        std::erase_if(handlers, [](const auto& handler) { return !handler.IsAlive(); }); // nobody would hear it
        return handlers;
    }
}
