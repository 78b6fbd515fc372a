/*
 * Gives components their timers, bindings and switches, mostly by passing the work on: switching
 * and destroying go to Lifecycle, the rest to the object or to Routines. Delay, Repeat and When
 * each wrap their action in one of the three coroutines below and hand it to Run; CallLater uses
 * two of them for an operation found by name. Calls that pass through object_ need it to be set,
 * but ToText does without.
 */
#include "platform/objects/Component.h"

#include "base/Records.h"
#include "platform/objects/Lifecycle.h"
#include "platform/time/Routines.h"

namespace Trelvane::Platform
{
    RECORDS(Component)

    namespace
    {
        // These coroutines take their arguments by value: the values live in the coroutine's
        // frame, while a reference could dangle after the first wait.
        Routine After(float seconds, std::function<void()> action)
        {
            co_await Seconds{seconds};
            action();
        }

        Routine Every(float delay, float interval, std::function<void()> action)
        {
            // With delay 2 and interval 0.5 the waits are 2, 0.5, 0.5 and so on; the loop has no
            // end of its own.
            for (co_await Seconds{delay};; co_await Seconds{interval})
                action();
        }

        Routine Once(std::function<bool()> test, std::function<void()> action, float interval)
        {
            // The first test comes before any wait, so the action may run before When returns.
            while (!test())
                co_await Seconds{interval};
            action();
        }
    }

    void Binding::Connect() const
    {
        // The handler holds copies and not this, as bindings_ moves its elements when it grows. A
        // fixed argument goes before the event's own.
        Kind->Add(Event,
                  [target = Target, operation = Operation, fixed = Fixed](const void* argument)
                  {
                      if (target)
                          operation->Call(*target, fixed ? fixed.get() : argument);
                  });
    }

    Transform& Component::GetTransform() const
    {
        return object_->GetTransform();
    }
    const std::string& Component::Name() const
    {
        return object_->Name;
    }
    std::string Component::ToText() const
    {
        return (object_ ? object_->Name : "") + " (" + class_->Name + ")";
    }

    void Component::SetEnabled(bool isEnabled)
    {
        if (isEnabled_ == isEnabled)
            return;
        isEnabled_ = isEnabled;
        Lifecycle::Switch(*this);
    }

    bool Component::IsActive() const
    {
        return object_->IsActive();
    }
    void Component::SetActive(bool isActive)
    {
        object_->SetActive(isActive);
    }

    void Component::Destroy()
    {
        Lifecycle::Current().DestroyAtEnd(shared_from_this());
    }
    void Component::DestroyNow()
    {
        Lifecycle::Destroy(*this);
    }
    void Component::DestroyObject()
    {
        object_->Destroy();
    }

    void Component::Bind(Binding binding)
    {
        binding.Connect();
        // Kept for Cloner, which binds the copy from this list.
        bindings_.push_back(std::move(binding));
    }

    Lifetime Component::WhileOn()
    {
        if (!whileOn_ && !isDestroyed_)
            whileOn_ = std::make_shared<char>();
        return Lifetime(whileOn_);
    }

    RoutineLink Component::Run(Routine routine)
    {
        return Routines::Start(*this, std::move(routine));
    }

    RoutineLink Component::Delay(float seconds, std::function<void()> action)
    {
        return Run(After(seconds, std::move(action)));
    }

    RoutineLink Component::Repeat(float delay, float interval, std::function<void()> action)
    {
        return Run(Every(delay, interval, std::move(action)));
    }

    RoutineLink Component::When(std::function<bool()> test, std::function<void()> action, float interval)
    {
        return Run(Once(std::move(test), std::move(action), interval));
    }

    void Component::StopRoutines()
    {
        // The list is emptied first, so that nothing that stopping sets off can change it during
        // the walk.
        for (const auto& routine : std::exchange(routines_, {}))
            routine.Stop();
    }

    void Component::CallLater(const std::string& operation, float delay, float interval)
    {
        const auto* found = class_->FindOperation(operation);
        // The later call passes nullptr, so an operation with an argument is refused here:
        // SetActive takes a bool, DestroyObject takes nothing.
        if (!found || found->Argument)
            throw std::logic_error(class_->Name + " has no operation " + operation + " without an argument");
        const auto call = [this, found] { found->Call(*this, nullptr); };
        Routines::Start(*this, interval > 0 ? Every(delay, interval, call) : After(delay, call));
    }
}
