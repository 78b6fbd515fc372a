/*
 * Runs repeating and one-off callbacks from a queue sorted by fire time. AddEvent works out the
 * first fire time and TryAdd puts the event into events_; CheckEvents, which has to be called
 * regularly, takes out what is due, calls it and queues it again while its count lasts. TryAdd
 * keeps the key in the map equal to the FireTime of the event, and lookup and removal by time rely
 * on that.
 */
#include "common/timers/TimerRestoreSystem.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "common/player/Times.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int MostShown = 100'000; // a larger count is as good as endless
    }

    TimerRestoreSystem TimerRestoreSystem::I;

    bool SimpleEvent::SetFireTime()
    {
        if (!std::isfinite(Period) || Period <= 0)
        {
            CLog::Error(fmt::format("SimpleEvent.Period = {0}", Period));
            return false;
        }
        constexpr auto ticksInMillisecond = DateTime::TicksInSecond / 1000;
        // The period is rounded to whole milliseconds before it becomes ticks: 1.5 seconds are
        // 1500 milliseconds from now.
        FireTime = Times::NowTick() + std::llrint(Period * 1000.0) * ticksInMillisecond;
        return true;
    }

    void SimpleEvent::RiseCallback()
    {
        if (Callback)
            Callback(*this);
    }

    std::string SimpleEvent::ToString() const
    {
        const auto left = (FireTime - Times::NowTick()) / DateTime::TicksInSecond;
        return fmt::format("{0} x{1}, next: {2}", Id, Count <= MostShown ? std::to_string(Count) : "∞",
                           Times::ToTimeStringHMS(static_cast<int>(left)));
    }

    Ref<SimpleEvent> TimerRestoreSystem::AddEvent(const std::string& id, float period,
                                                  std::function<void(SimpleEvent&)> callback, int count)
    {
        auto event = MakeRef<SimpleEvent>(SimpleEvent{id, std::move(callback), 0, count, period});
        event->SetFireTime(); // without a proper period it fires once, at the next check
        TryAdd(event);
        CLOG(Info, "AddEvent: " + event->ToString());
        return event;
    }

    Ref<SimpleEvent> TimerRestoreSystem::SetDelay(float time, std::function<void()> callback)
    {
        // All delays share the id Delay, so RemoveEvents with it drops every one still waiting.
        return I.AddEvent("Delay", time, [callback = std::move(callback)](SimpleEvent&) { callback(); }, 1);
    }

    void TimerRestoreSystem::TryAdd(const Ref<SimpleEvent>& e)
    {
        // A key holds one event, so a taken tick moves the newcomer on: with 500 and 501 taken it
        // lands at 502, and its FireTime says so too.
        while (!events_.emplace(e->FireTime, e).second)
            ++e->FireTime;
    }

    Ref<SimpleEvent> TimerRestoreSystem::GetEventByTime(int64_t key) const
    {
        const auto found = events_.find(key);
        return found == events_.end() ? nullptr : found->second;
    }

    Ref<SimpleEvent> TimerRestoreSystem::GetEventById(std::string_view id) const
    {
        const auto found = std::ranges::find_if(events_, [&](const auto& entry) { return entry.second->Id == id; });
        return found == events_.end() ? nullptr : found->second;
    }

    std::vector<std::pair<int64_t, Ref<SimpleEvent>>> TimerRestoreSystem::GetEventsById(std::string_view id) const
    {
        std::vector<std::pair<int64_t, Ref<SimpleEvent>>> events;
        std::ranges::copy_if(events_, std::back_inserter(events),
                             [&](const auto& entry) { return entry.second->Id == id; });
        return events;
    }

    void TimerRestoreSystem::RemoveEvent(int64_t key)
    {
        CLOG(Info, "RemoveEvent");
        events_.erase(key);
    }

    void TimerRestoreSystem::RemoveEvents(std::string_view id)
    {
        CLOG(Info, "RemoveEvents: " + std::string(id));
        std::erase_if(events_, [&](const auto& entry) { return entry.second->Id == id; });
    }

    bool TimerRestoreSystem::RemoveEvent(const std::function<bool(const SimpleEvent&)>& filter)
    {
        const auto found = std::ranges::find_if(events_, [&](const auto& entry) { return filter(*entry.second); });
        if (found == events_.end())
            return false;
        events_.erase(found);
        return true;
    }

    void TimerRestoreSystem::CheckEvents()
    {
        const auto now = Times::NowTick();
        // When the clock went back, fire times go back by the same amount to keep the remaining
        // waits: with the last check at 1000 and now at 400, an event due at 1500 moves to 900 and
        // still has 500 to go. The first check finds 0 in checked_ and moves nothing.
        if (const auto back = std::exchange(checked_, now) - now; back > 0) // somebody has set the clock
            for (const auto& [time, event] : std::exchange(events_, {}))
            {
                event->FireTime -= back;
                TryAdd(event);
            }
        while (!events_.empty() && events_.begin()->first <= now)
        {
            const auto event = events_.begin()->second;
            // The event leaves the map before its callback runs, so the callback is free to add
            // and remove events; to end itself it has to call Stop, since RemoveEvents no longer
            // finds it.
            events_.erase(events_.begin());
            try
            {
                event->RiseCallback();
                // The last firing brings Count to 0 and no new time is set. An exception from the
                // callback skips this step, so that event is not queued again.
                if (--event->Count >= 1 && event->SetFireTime())
                    TryAdd(event);
            }
            catch (const std::exception& error)
            {
                CLog::Error(fmt::format("Timerestore error: {0}, Exception={1}", event->ToString(), error.what()));
            }
        }
    }

    std::string TimerRestoreSystem::DebugString(std::string_view separator) const
    {
        std::vector<std::string> texts;
        for (const auto& [time, event] : events_)
            texts.push_back(event->ToString());
        return fmt::format("SimpleEvents: {0}", fmt::join(texts, separator));
    }
}
