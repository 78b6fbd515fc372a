#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Ref.h"

namespace Trelvane::Common
{
    // Something that happens again and again, `Count` times more.
    struct SimpleEvent
    {
        std::string Id; // several events may share one
        std::function<void(SimpleEvent&)> Callback;
        int64_t FireTime = 0; // ticks, UTC
        int Count = std::numeric_limits<int>::max();
        float Period = 0; // seconds

        bool SetFireTime(); // a period from now; false, and reported, when the period is no length of time
        void RiseCallback();
        void Stop() { Count = 0; }

        std::string ToString() const; // "Radar x5, next: 0:01:30"
    };

    // Repeating events of this run of the program. One that is late fires once, and its period starts again then.
    class TimerRestoreSystem
    {
    public:
        static TimerRestoreSystem I;

        Ref<SimpleEvent> AddEvent(const std::string& id, float period, std::function<void(SimpleEvent&)> callback,
                                  int count = std::numeric_limits<int>::max());
        static Ref<SimpleEvent> SetDelay(float time, std::function<void()> callback);

        // Puts the event at its fire time, or at the next free tick after it.
        void TryAdd(const Ref<SimpleEvent>& e);

        Ref<SimpleEvent> GetEventByTime(int64_t key) const;
        Ref<SimpleEvent> GetEventById(std::string_view id) const; // the earliest
        std::vector<std::pair<int64_t, Ref<SimpleEvent>>> GetEventsById(std::string_view id) const;

        void RemoveEvent(int64_t key);
        void RemoveEvents(std::string_view id);
        bool RemoveEvent(const std::function<bool(const SimpleEvent&)>& filter); // the earliest that passes

        void CheckEvents();

        std::string DebugString(std::string_view separator = "\n") const;

    private:
        std::map<int64_t, Ref<SimpleEvent>> events_; // by fire time
        int64_t checked_ = 0;                        // by the same clock, at the last check
    };
}
