/*
 * Keeps the listeners of events without an argument, and holds the search for the scene's system
 * that the templates in the header use as well. Without a system a call logs an error and does
 * nothing else.
 */
#include "client/toolkit/widgets/MyEventSystem.h"

#include "base/Records.h"
#include "client/toolkit/widgets/Clicker.h"

namespace Trelvane::Client
{
    RECORDS(Clicker, MyEventSystem)

    MyEventSystem* MyEventSystem::Find()
    {
        if (!eventSystem)
            Log::Error("There is no MyEventSystem in the scene");
        return eventSystem;
    }

    void MyEventSystem::LogUnheard([[maybe_unused]] EventKey key)
    {
        LOG(Info, "Nobody listens to " + NameOf(key));
    }

    void MyEventSystem::StartListening(EventKey key, const Event<>::Handler& action)
    {
        if (auto* system = Find())
            system->events_[key].Add(action);
    }

    void MyEventSystem::StopListening(EventKey key, const Event<>::Handler& action)
    {
        // A list stays in the map when its last listener has gone, so triggering its key later
        // calls nobody and logs nothing.
        if (auto* system = Find())
            system->events_[key].Remove(action);
    }

    void MyEventSystem::TriggerEvent(EventKey key)
    {
        auto* system = Find();
        if (!system)
            return;
        const auto found = system->events_.find(key);
        if (found == system->events_.end())
            return LogUnheard(key);
        found->second();
    }
}
