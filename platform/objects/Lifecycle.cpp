/*
 * Turns changes of the object tree into the calls that components receive. When an object becomes
 * active, Mark sets the state of its tree and collects the components, and Enable then gives them
 * OnWake and OnEnable. Join queues a new one for Start, which calls OnStart and joins it again,
 * this time to the call lists that its class answers to. Destroying goes the other way: requests
 * wait until End, the components are switched off, and Bury gives them OnDestroy. Nearly every
 * call may change the tree or these lists, so the state is set before a call and checked again
 * after it.
 */
#include "platform/objects/Lifecycle.h"

#include "platform/files/EngineLog.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        // An exception is logged and goes no further, so one failing component does not keep the
        // others from their calls. The caller goes on as if the call had returned: a component
        // whose OnEnable throws stays on and still joins.
        template <class Call>
        void Guarded(Component& component, Call call)
        {
            try
            {
                call(component);
            }
            catch (...)
            {
                EngineLog::Exception(component.ToText());
            }
        }
    }

    // ---- lists of calls ----

    void Lifecycle::CallList::Add(Component& component)
    {
        // A place of zero or more means that it is already listed; a second entry would call it
        // twice in a round.
        if (component.places_[Kind] >= 0)
            return;
        component.places_[Kind] = static_cast<int>(Components.size());
        Components.push_back(&component);
    }

    void Lifecycle::CallList::Remove(Component& component)
    {
        int& place = component.places_[Kind];
        if (place < 0)
            return;
        // Only emptied, not erased: a round may be running over this list, and erasing would shift
        // the components behind it, so that one is skipped and their places are wrong.
        Components[static_cast<size_t>(place)] = nullptr;
        place = -1;
        ++Holes;
    }

    void Lifecycle::CallList::Close()
    {
        if (Holes == 0)
            return;
        Holes = 0;
        // With [A, empty, C] the list becomes [A, C], and the place of C goes from 2 to 1. Without
        // the new numbers a later Remove would empty the wrong entry.
        std::erase(Components, nullptr);
        for (size_t i = 0; i < Components.size(); ++i)
            Components[i]->places_[Kind] = static_cast<int>(i);
    }

    template <class Call>
    void Lifecycle::CallList::Run(Call call)
    {
        Close();
        const size_t count = Components.size(); // who joins meanwhile is called from the next round on
        size_t i = 0;
        Component* present = nullptr;
        while (i < count)
        {
            // The try stands around the inner loop, so it is entered once and not for each
            // component. As i has already moved on when a call throws, the outer loop resumes
            // behind the failed one: if the second of three throws, i is 2 and the third is called
            // next.
            try
            {
                while (i < count)
                {
                    // Read by index, because a component that joins during a call can make the
                    // vector move its storage.
                    present = Components[i++];
                    if (present)
                        call(*present);
                }
            }
            catch (...)
            {
                EngineLog::Exception(present->ToText());
            }
        }
    }

    // ---- activity ----

    Lifecycle& Lifecycle::Current()
    {
        return *FrameLoop::Current().lifecycle_;
    }

    void Lifecycle::Refresh(Object& object)
    {
        // Relies on the state of the parent being up to date. An object without a parent is
        // inactive whatever its own flag says, which keeps templates asleep.
        const bool isActive =
            object.isActiveSelf_ && !object.isDestroyed_ && object.parent_ && object.parent_->isActive_;
        if (isActive == object.isActive_)
            return;
        if (isActive)
            Current().Activate(object);
        else
            Current().Deactivate(object);
    }

    void Lifecycle::WakeScene(Object& scene)
    {
        // Not through Refresh, which would find an object without a parent inactive.
        Current().Activate(scene);
    }

    void Lifecycle::Switch(Component& component)
    {
        // Under an inactive object the flag is just kept; Enable reads it when the object wakes.
        if (!component.object_->isActive_)
            return;
        if (component.isEnabled_)
            Current().Enable(component);
        else
            Current().Disable(component);
    }

    // The whole tree changes its state before the first call, so that a component can already search below it.
    // The calls may change the tree: what they have switched back is left alone.
    void Lifecycle::Activate(Object& object)
    {
        // Holds references, since an earlier call may destroy a component whose turn is still to
        // come.
        std::vector<Ref<Component>> waking;
        Mark(object, true, waking);
        for (const auto& component : waking)
            if (component->object_->isActive_)
                Enable(*component);
    }

    void Lifecycle::Deactivate(Object& object)
    {
        std::vector<Ref<Component>> leaving;
        Mark(object, false, leaving);
        for (const auto& component : leaving)
            if (!component->object_->isActive_)
            {
                // Done here because Disable returns early for a component that is already off.
                // Switching off a component alone does not stop its routines.
                component->StopRoutines();
                Disable(*component);
            }
    }

    void Lifecycle::Mark(Object& object, bool isActive, std::vector<Ref<Component>>& components)
    {
        object.isActive_ = isActive;
        components.insert(components.end(), object.components_.begin(), object.components_.end());
        // A child whose own flag is off was inactive before and stays so, with everything below
        // it, even where flags further down are on. Components of a parent come before those of
        // its children.
        for (const auto& child : object.children_)
            if (child->isActiveSelf_)
                Mark(*child, isActive, components);
    }

    void Lifecycle::Enable(Component& component)
    {
        if (component.isDestroyed_)
            return;
        // OnWake comes once in a life, even for a component that is not enabled. The flag is set
        // first, so that an Enable from inside the call does not wake it again.
        if (!component.isAwake_)
        {
            component.isAwake_ = true;
            Guarded(component, [](Component& c) { c.OnWake(); });
        }
        // OnWake may also have led to a nested Enable that has finished the work; then isOn_ is
        // already true.
        if (component.isOn_ || !component.isEnabled_ || component.isDestroyed_ || !component.object_->isActive_)
            return; // it may have switched itself off
        component.isOn_ = true;
        Guarded(component, [](Component& c) { c.OnEnable(); });
        if (component.isOn_)
            Join(component);
    }

    void Lifecycle::Join(Component& component)
    {
        // The first time it only queues for OnStart. Once started, a component that is switched on
        // again goes straight into the lists.
        if (!component.isStarted_)
            return starting_.push_back(component.shared_from_this());
        const auto& kind = component.Class();
        if (kind.HasFrame)
            frames_.Add(component);
        if (kind.HasLateFrame)
            lateFrames_.Add(component);
        if (kind.HasPhysicsStep)
            physicsSteps_.Add(component);
    }

    void Lifecycle::Disable(Component& component)
    {
        if (!component.isOn_)
            return;
        // Cleared before OnDisable, so that switching it off again from there does nothing.
        component.isOn_ = false;
        component.whileOn_ = nullptr;
        frames_.Remove(component);
        lateFrames_.Remove(component);
        physicsSteps_.Remove(component);
        Guarded(component, [](Component& c) { c.OnDisable(); });
    }

    // ---- the steps of a frame ----

    void Lifecycle::Start()
    {
        // The queue is taken out first: what is enabled during an OnStart lands in the new one and
        // waits for the next Start. A component switched off and on before its start is queued
        // twice, and isStarted_ skips the second entry.
        for (const auto& component : std::exchange(starting_, {}))
        {
            if (!component->isOn_ || component->isStarted_)
                continue;
            component->isStarted_ = true;
            Guarded(*component, [](Component& c) { c.OnStart(); });
            if (component->isOn_)
                Join(*component);
        }
    }

    void Lifecycle::CallFrame()
    {
        frames_.Run([](Component& component) { component.OnFrame(); });
    }

    void Lifecycle::CallLateFrame()
    {
        lateFrames_.Run([](Component& component) { component.OnLateFrame(); });
    }

    void Lifecycle::CallPhysicsStep()
    {
        physicsSteps_.Run([](Component& component) { component.OnPhysicsStep(); });
    }

    void Lifecycle::DestroyLater(Object& object, float seconds)
    {
        later_.push_back({FrameLoop::Current().clock_.scaled_ + static_cast<double>(seconds), &object});
    }

    void Lifecycle::DestroyDue()
    {
        const double now = FrameLoop::Current().clock_.scaled_ + Clock::Tolerance;
        // Destroy only queues the object for End and does not touch later_, so it may be called
        // while entries are being erased. If the target has gone in the meantime, its entry is
        // simply dropped.
        std::erase_if(later_,
                      [&](const Later& later)
                      {
                          if (later.Due > now)
                              return false;
                          if (later.Target)
                              later.Target->Destroy();
                          return true;
                      });
    }

    void Lifecycle::End()
    {
        // An OnDisable or OnDestroy may ask for more to be destroyed; that goes in this same End,
        // round after round, until nothing is queued.
        while (!ending_.empty())
            for (const auto& ending : std::exchange(ending_, {}))
            {
                if (ending.WholeObject)
                    Destroy(*ending.WholeObject);
                else
                    Destroy(*ending.OneComponent);
            }
        const auto gone = std::exchange(gone_, {}); // what they destroy in their turn goes in the next frame
    }

    void Lifecycle::Quit()
    {
        for (auto* component : Scenes::FindComponents<Component>())
            Guarded(*component, [](Component& c) { c.OnQuit(); });
    }

    // ---- the end of an object ----

    // What lives outside of a frame loop, such as a template, is in none of its calls and goes at once.
    void Lifecycle::Keep(std::shared_ptr<void> dead)
    {
        if (FrameLoop::IsRunning())
            Current().gone_.push_back(std::move(dead));
    }

    void Lifecycle::Destroy(Object& object)
    {
        if (object.isDestroyed_)
            return;
        // The list of the parent may hold the last other reference, and the object is still needed
        // after it is erased there.
        const Ref<Object> kept = object.shared_from_this();
        Keep(kept);
        object.isDestroyed_ = true;
        // With isDestroyed_ set, Refresh finds the object inactive, so OnDisable runs through the
        // tree while it still hangs together.
        Refresh(object);
        if (object.parent_)
            std::erase(object.parent_->children_, kept);
        if (object.isScene_)
            Scenes::Forget(object);
        // Before parent_ is cleared, so that an OnDestroy can still search upwards.
        Bury(object);
        object.parent_ = nullptr;
    }

    void Lifecycle::Destroy(Component& component)
    {
        // The transform goes only together with its object.
        if (component.isDestroyed_ || &component == component.object_->transform_)
            return;
        const Ref<Component> kept = component.shared_from_this();
        Keep(kept);
        component.StopRoutines();
        // Switch sees the cleared flag and disables it, so OnDisable comes before OnDestroy.
        component.isEnabled_ = false;
        Switch(component);
        std::erase(component.object_->components_, kept);
        Bury(component);
    }

    void Lifecycle::Bury(Object& object)
    {
        object.isDestroyed_ = true;
        // Goes over copies, because an OnDestroy may add or remove components and children.
        for (const auto& component : std::vector(object.components_))
            Bury(*component);
        for (const auto& child : std::vector(object.children_))
            Bury(*child);
        object.EndLife();
    }

    void Lifecycle::Bury(Component& component)
    {
        if (component.isDestroyed_)
            return;
        component.isDestroyed_ = true;
        // One that never woke gets no OnDestroy either.
        if (component.isAwake_)
            Guarded(component, [](Component& c) { c.OnDestroy(); });
        component.whileOn_ = nullptr;
        component.EndLife();
    }
}
