#pragma once

#include <functional>
#include <memory>

#include "base/Event.h"
#include "platform/objects/Link.h"

namespace Trelvane::Platform
{
    class Component;
    struct Operation;

    // How templates connect the events of widgets with operations.
    class EventKind : public OtherKind
    {
    public:
        using Call = std::function<void(const void* argument)>;

        virtual void Add(void* event, Call call) const = 0;
        virtual const Type* Argument() const = 0; // of an event with one argument; else nullptr

    protected:
        ~EventKind() = default;
    };

    template <class... Args>
    struct EventOperations final : EventKind
    {
        // The handlers of one object say nothing about its copy: that gets the bindings of the template.
        void Copy(const void*, void*) const override {}
        void Reset(void* event) const override { static_cast<Event<Args...>*>(event)->Clear(); }
        bool IsZero(const void* event) const override { return static_cast<const Event<Args...>*>(event)->IsEmpty(); }

        void Add(void* event, Call call) const override
        {
            static_cast<Event<Args...>*>(event)->Add(
                [call](Args... args)
                {
                    if constexpr (sizeof...(Args) == 1)
                        call((std::addressof(args), ...));
                    else
                        call(nullptr);
                });
        }

        const Type* Argument() const override
        {
            if constexpr (sizeof...(Args) == 1)
                return (&TypeOf<std::remove_cvref_t<Args>>(), ...);
            else
                return nullptr;
        }
    };

    // One connection that a template asks for: when the event is raised, the operation is called with a fixed
    // argument, with the event's own, or with none.
    struct Binding
    {
        void* Event; // a field of the component that keeps the binding
        const EventKind* Kind;
        Link<Component> Target;
        const Platform::Operation* Operation;
        std::shared_ptr<const void> Fixed;

        void Connect() const;
    };
}

template <class... Args>
struct Trelvane::TypeTable<Trelvane::Event<Args...>>
{
    static constexpr Platform::EventOperations<Args...> Operations{};
    static constexpr Type Value{.Kind = EKind::Other, .Operations = static_cast<const OtherKind*>(&Operations)};
};
