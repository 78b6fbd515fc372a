/*
 * Records the life of components as text, in one list shared by every Witness, so that a test can
 * check the order of calls across objects. Each hook goes through Write, which appends a line such
 * as "Hub wake" and then runs Also if it is set.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // Writes down every call that it gets, with its object's name, and does what a test asks for on the way.
    struct Witness : Component
    {
        static inline std::vector<std::string> Calls;
        static inline std::function<void(Witness&, const std::string& call)> Also;

        // Hands over the calls so far and leaves the list empty, so the next check sees only newer
        // ones.
        static std::vector<std::string> Take() { return std::exchange(Calls, {}); }

        void OnWake() override { Write("wake"); }
        void OnEnable() override { Write("enable"); }
        void OnStart() override { Write("start"); }
        void OnFrame() override { Write("frame"); }
        void OnLateFrame() override { Write("late"); }
        void OnDisable() override { Write("disable"); }
        void OnDestroy() override { Write("destroy"); }
        void OnQuit() override { Write("quit"); }

        void Write(const std::string& call)
        {
            Calls.push_back(Name() + " " + call);
            if (Also)
                Also(*this, call);
        }
    };

    inline Object& CreateWitness(const std::string& name, Object* parent = nullptr)
    {
        auto& object = Object::Create(name, parent);
        object.AddComponent<Witness>();
        return object;
    }
}
