#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "base/OrderedMap.h"
#include "common/timers/RestoreTimerEvent.h"

namespace Trelvane::Common
{
    // The restoring events as they are stored.
    struct TimerEvents
    {
        OrderedMap<ETimer, EventsList> Events;

        FIELDS(Events)
    };

    // The tick of the program, once a second, and the restoring events: those that came due while the game was
    // closed are delivered, each of them, at the first check after the next start.
    class TimerRestore : public TimerEvents
    {
    public:
        using Handler = Trelvane::Handler<const std::string&, int>; // the owner, and how many times it is due

        static TimerRestore I;

        static Event<> EverySecond;
        static Event<> Every5Seconds;
        static Event<> Every60Seconds;

        void Update(); // every frame

        // Adds `count` fire times, a period apart; below 0, the event goes on without end.
        void AddEvent(const std::string& owner, ETimer type, int period, int count);
        void CheckEvents();

        void Subscribe(const std::string& owner, ETimer eventType, const Handler& handler);
        void UnSubscribe(const std::string& owner, ETimer eventType, const Handler& handler);
        void UnSubscribe(const std::string& owner, ETimer eventType);

        // How many periods have passed, and in how many seconds the next one ends.
        static int CalcEventCount(int64_t deltaTime, int period, int& nextEventAfterSec);

        TimeSpan GetNearestEventTime(const std::string& owner, ETimer eventType) const;
        void RemoveEventAtPos(const std::string& owner, ETimer eventType, int i); // -1 is the last one
        void RemoveAllEvents(const std::string& owner, ETimer eventType);

        void Save() const;
        void Load();
        void OnDestroy() const { Save(); }

        std::string DebugString() const;

    private:
        struct Subscriber
        {
            std::string Owner;
            std::vector<Handler> Handlers;
        };

        const RestoreTimerEvent* Find(const std::string& owner, ETimer type) const;
        RestoreTimerEvent* Find(const std::string& owner, ETimer type);
        std::vector<Handler> HandlersOf(const std::string& owner, ETimer type) const;
        void Deliver(const RestoreTimerEvent& event, ETimer type, int64_t now, const std::vector<Handler>& handlers);

        OrderedMap<ETimer, std::vector<Subscriber>> handlers_;
        int secondCount_ = 0;
        float lastCheckTime_ = 0;
    };
}
