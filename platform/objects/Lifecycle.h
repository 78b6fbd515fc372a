#pragma once

#include <vector>

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // Wakes, starts, calls and destroys the components of all scenes, in the order that they rely on.
    class Lifecycle
    {
    public:
        static Lifecycle& Current();

        // ---- what objects ask for ----

        static void Refresh(Object& object); // after its flag or its parent changed
        static void WakeScene(Object& scene);
        static void Switch(Component& component);
        static void Destroy(Object& object);
        static void Destroy(Component& component);
        void DestroyAtEnd(Ref<Object> object) { ending_.push_back({std::move(object), nullptr}); }
        void DestroyAtEnd(Ref<Component> component) { ending_.push_back({nullptr, std::move(component)}); }
        void DestroyLater(Object& object, float seconds);

        // ---- the steps of a frame ----

        void Start();
        void CallFrame();
        void CallLateFrame();
        void CallPhysicsStep();
        void DestroyDue(); // those whose time has come
        void End();        // what was destroyed goes
        void Quit();       // OnQuit everywhere

    private:
        // The components that answer to one kind of call. A component knows its place, so that leaving is
        // cheap; the holes close before the next round.
        struct CallList
        {
            int Kind;
            std::vector<Component*> Components;
            int Holes = 0;

            void Add(Component& component);
            void Remove(Component& component);
            void Close();

            template <class Call>
            void Run(Call call);
        };

        struct Ending
        {
            Ref<Object> WholeObject;
            Ref<Component> OneComponent;
        };

        struct Later
        {
            double Due;
            Link<Object> Target;
        };

        void Activate(Object& object);
        void Deactivate(Object& object);
        static void Mark(Object& object, bool isActive, std::vector<Ref<Component>>& components);
        void Enable(Component& component);
        void Disable(Component& component);
        void Join(Component& component);
        static void Keep(std::shared_ptr<void> dead);
        static void Bury(Object& object);
        static void Bury(Component& component);

        CallList frames_{0, {}};
        CallList lateFrames_{1, {}};
        CallList physicsSteps_{2, {}};
        std::vector<Ref<Component>> starting_;
        std::vector<Ending> ending_;
        std::vector<Later> later_;
        std::vector<std::shared_ptr<void>> gone_; // dead, but perhaps inside a call of theirs: freed as the frame ends
    };
}
