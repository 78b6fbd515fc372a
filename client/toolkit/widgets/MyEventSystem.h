/*
 * Lets parts of a scene call each other by key without knowing each other. The static methods find
 * the system that woke last and pass the call to its maps: one for events without an argument, one
 * for events with an argument, kept by key and type. Listening makes a list when there is none;
 * triggering calls the listeners at once, or logs that there are none.
 */
#pragma once

#include <any>
#include <map>
#include <typeindex>

#include "base/Enum.h"
#include "base/Event.h"
#include "client/toolkit/Log.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(EventKey, int, RefreshItems, UseItem, DestroyAllEnemies, FallingWalls, AttackWall, AttackPlayer, Awakining,
         ShowEventPanel, PlayerDeath, HideEventPanel, StageComplete, OnRevardedBideoFinished)

    // Events of a scene by key, without an argument or with one of any type.
    struct MyEventSystem : Component
    {
        static inline Link<MyEventSystem> eventSystem;

        FIELDS_AFTER(Component)

        void OnWake() override { eventSystem = this; }

        static void StartListening(EventKey key, const Event<>::Handler& action);
        static void StopListening(EventKey key, const Event<>::Handler& action);
        static void TriggerEvent(EventKey key);

        // A handler hears only its own type: one added for int is not called when the key is
        // triggered with a float, nor when it is triggered without an argument.
        template <class T>
        static void StartListening(EventKey key, const typename Event<const T&>::Handler& action)
        {
            if (auto* list = ListOf<T>(key, true))
                list->Add(action);
        }
        template <class T>
        static void StopListening(EventKey key, const typename Event<const T&>::Handler& action)
        {
            if (auto* list = ListOf<T>(key, false))
                list->Remove(action);
        }
        // T is taken from the argument as it stands: a literal "abc" looks for listeners to
        // char[4], not to std::string.
        template <class T>
        static void TriggerEvent(EventKey key, const T& argument)
        {
            if (auto* list = ListOf<T>(key, false))
                (*list)(argument);
            else
                LogUnheard(key);
        }

    private:
        static MyEventSystem* Find(); // nullptr, and a line in the log, when the scene has none
        static void LogUnheard(EventKey key);

        template <class T>
        static Event<const T&>* ListOf(EventKey key, bool isMade)
        {
            auto* system = Find();
            if (!system)
                return nullptr;
            auto& lists = system->eventsWithParam_;
            const std::pair id{key, std::type_index(typeid(T))};
            // Only StartListening asks for a list to be made, so stopping or triggering leaves no
            // empty ones behind.
            if (isMade && !lists.contains(id))
                lists[id] = MakeRef<Event<const T&>>();
            const auto found = lists.find(id);
            // The id holds the type of T, so the cast always meets the type that was stored. The
            // Ref got here is a passing copy; the one in the map keeps the event alive for the
            // caller.
            return found == lists.end() ? nullptr : std::any_cast<Ref<Event<const T&>>>(found->second).get();
        }

        std::map<EventKey, Event<>> events_;
        std::map<std::pair<EventKey, std::type_index>, std::any> eventsWithParam_; // by the argument's type too
    };
}
