/*
 * Remembers the pairs of touching colliders from one physics step to the next, and tells their
 * components when a touch begins or ends. Note stamps a pair with the present step; Tell then
 * begins the pairs that are new and ends those without a fresh stamp. Forget ends the pairs of one
 * collider out of turn. Handlers may switch off or destroy colliders in the midst of this, so the
 * calls work on copies and on links that are checked again.
 */
#include "platform/physics/Touches.h"

#include "platform/files/EngineLog.h"
#include "platform/physics/ContactHandlers.h"
#include "platform/physics/RigidBody.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Calls the components of a collider's object and of its body's that wait for such calls. Any of them may
        // switch off or destroy the colliders.
        template <class Handler, class Call>
        void CallAll(Collider& own, Call call)
        {
            // The waiting ones are gathered before the first call, since a handler may change the
            // very list of components that is being walked. A link to a destroyed component is
            // empty by its turn and is passed over.
            std::vector<Link<Component>> waiting;
            const auto collect = [&](Object& object)
            {
                if (!object.IsActive())
                    return;
                for (const auto& component : object.Components())
                    if (dynamic_cast<Handler*>(component.get()))
                        waiting.push_back(component.get());
            };
            collect(own.GetObject());
            // A body on the collider's own object would otherwise have its handlers called twice.
            if (const auto* body = own.Body(); body && &body->GetObject() != &own.GetObject())
                collect(body->GetObject());
            for (const auto& component : waiting)
            {
                if (!component)
                    continue;
                // What one handler throws is logged here, so the others still get their call.
                try
                {
                    call(dynamic_cast<Handler&>(*component));
                }
                catch (...)
                {
                    EngineLog::Exception(component ? component->ToText() : "a contact");
                }
            }
        }
    }

    void Touches::Note(Collider& first, Collider& second, Vector3 point, Vector3 normal, Vector3 speed)
    {
        // The lower number comes first, so a pair has one key whichever way it is reported: 7 and
        // 3 are kept as {3, 7}, with normal and speed turned round to fit.
        if (first.Number() > second.Number())
            return Note(second, first, point, -normal, -speed);
        auto& touch = touches_[{first.Number(), second.Number()}];
        // Steps count from 1, so 0 marks an entry just made. Later notes of the same touch only
        // renew the stamp; point, normal and speed stay those of the first.
        if (touch.Seen == 0)
            touch = {&first, &second, point, normal, speed};
        touch.Seen = step_;
    }

    void Touches::Tell()
    {
        // Only keys are kept, because handlers may lead to Forget, which erases from the map. A
        // pair last seen in step 4 ends in the Tell of step 5.
        std::vector<std::pair<int, int>> changed;
        for (const auto& [key, touch] : touches_)
            if (touch.Seen != step_ || !touch.IsTold)
                changed.push_back(key);
        const int step = step_++;
        for (const auto& key : changed)
        {
            const auto found = touches_.find(key);
            if (found == touches_.end())
                continue;
            if (found->second.Seen == step)
            {
                // Set before the call: if a handler switches one of the two off, Forget then knows
                // that the other has to hear of the end. The touch goes out as a copy, as its
                // entry may vanish meanwhile.
                found->second.IsTold = true;
                TellBegin(Touch(found->second));
                continue;
            }
            const auto touch = found->second;
            // Erased before the calls, so that a Forget from within them does not tell the same
            // end again.
            touches_.erase(found);
            TellEnd(touch.First, touch.Second);
            TellEnd(touch.Second, touch.First);
        }
    }

    void Touches::Forget(Collider& collider)
    {
        std::vector<Link<Collider>> others;
        std::erase_if(touches_,
                      [&](const auto& entry)
                      {
                          const auto& touch = entry.second;
                          const bool isFirst = touch.First == &collider;
                          if (!isFirst && touch.Second != &collider)
                              return false;
                          // A pair whose beginning was not told yet goes without a word. The calls
                          // wait until the erasing is done, as handlers must not touch the map
                          // during it.
                          if (touch.IsTold)
                              others.push_back(isFirst ? touch.Second : touch.First);
                          return true;
                      });
        const Link<Collider> gone(&collider);
        for (const auto& other : others)
        {
            TellEnd(other, gone);
            TellEnd(gone, other);
        }
    }

    void Touches::TellBegin(const Touch& touch)
    {
        const auto tell = [](const Link<Collider>& own, const Link<Collider>& other, const Contact& contact)
        {
            if (!own || !other)
                return;
            const auto enter = [&](ITriggerHandler& handler)
            {
                // Checked for each handler, since the one before may have destroyed the other
                // collider.
                if (other)
                    handler.OnTriggerEnter(*other);
            };
            const auto meet = [&](IContactHandler& handler)
            {
                if (own && other)
                    handler.OnContactBegin(contact);
            };
            if (own->IsTrigger || other->IsTrigger)
                CallAll<ITriggerHandler>(*own, enter);
            else
                CallAll<IContactHandler>(*own, meet);
        };
        if (!touch.First || !touch.Second)
            return;
        auto &first = *touch.First, &second = *touch.Second;
        tell(touch.First, touch.Second, {first, second, touch.Point, touch.Normal, touch.Speed});
        // The second side gets normal and speed reversed, so for each side the normal leads away
        // from the other.
        tell(touch.Second, touch.First, {second, first, touch.Point, -touch.Normal, -touch.Speed});
    }

    void Touches::TellEnd(const Link<Collider>& own, const Link<Collider>& other)
    {
        if (!own || !other)
            return;
        const auto leave = [&](ITriggerHandler& handler)
        {
            if (other)
                handler.OnTriggerLeave(*other);
        };
        const auto part = [&](IContactHandler& handler)
        {
            if (other)
                handler.OnContactEnd(*other);
        };
        if (own->IsTrigger || other->IsTrigger)
            CallAll<ITriggerHandler>(*own, leave);
        else
            CallAll<IContactHandler>(*own, part);
    }
}
