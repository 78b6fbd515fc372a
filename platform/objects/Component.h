#pragma once

#include <memory>
#include <string>

#include "base/Event.h"
#include "base/Fields.h"
#include "platform/objects/Binding.h"
#include "platform/objects/ComponentClass.h"
#include "platform/objects/Link.h"
#include "platform/time/Routine.h"

namespace Trelvane::Platform
{
    class Object;
    class Transform;

    // Behaviour or looks of an object in a scene. A class of components names the fields that templates fill
    // with FIELDS_AFTER(Component, ...), its operations with OPERATIONS, and itself in a RECORDS line.
    // What a constructor would do belongs into OnWake: before it there is no object.
    class Component : public Subscriber, public std::enable_shared_from_this<Component>
    {
    public:
        FIELDS()
        OPERATIONS(&Component::SetActive, &Component::SetEnabled, &Component::DestroyObject)

        Component() = default;
        Component(const Component&) = delete;
        virtual ~Component() = default;

        // The engine makes these calls. An exception in one is logged and ends that one call only.
        virtual void OnWake() {}        // once, inside the call that creates or first activates the object
        virtual void OnEnable() {}      // active from now on; strictly in pairs with OnDisable
        virtual void OnStart() {}       // once, at the beginning of the next frame
        virtual void OnFrame() {}       // every frame from its start on
        virtual void OnLateFrame() {}   // after all frame calls, movements and animations
        virtual void OnPhysicsStep() {} // at the physics' own steady pace
        virtual void OnDisable() {}
        virtual void OnDestroy() {} // only if it ever woke
        virtual void OnQuit() {}    // before the program ends; disabling and destroying follow

        Object& GetObject() const { return *object_; }
        Transform& GetTransform() const;
        const std::string& Name() const; // the object's
        const ComponentClass& Class() const { return *class_; }
        std::string ToText() const; // "Name (Class)"

        // Its own switch. Calls come while it is on and its object is active.
        bool IsEnabled() const { return isEnabled_; }
        void SetEnabled(bool isEnabled);

        // The object's.
        bool IsActive() const; // with all that is above it
        void SetActive(bool isActive);

        // This component alone, at the end of the frame or at once; or its object.
        void Destroy();
        void DestroyNow();
        void DestroyObject();

        // As Object has them.
        template <class T>
        T* GetComponent() const;
        template <class T>
        T* GetComponentAbove() const;
        template <class T>
        T* GetComponentBelow(bool inactiveToo = false) const;
        template <class T>
        std::vector<T*> GetComponentsBelow(bool inactiveToo = false) const;

        // Connects an event of this component for as long as it lives; copies of it are connected too.
        void Bind(Binding binding);

        // Joins an event until this component is switched off, so it belongs into OnEnable. The handler is a member
        // function or a lambda. To listen for a whole life: event.Add(this, handler), in OnWake.
        template <class... Args, class Callable>
        void Listen(Event<Args...>& event, Callable callable)
        {
            event.Add(Handler<Args...>(WhileOn(), std::move(callable)));
        }

        template <class... Args, class Self, class Signature>
        void Listen(Event<Args...>& event, Signature Self::* method)
        {
            Handler<Args...> handler(static_cast<Self*>(this), method);
            handler.Follow(WhileOn());
            event.Add(handler);
        }

        Lifetime WhileOn(); // ends at the next OnDisable

        // Starts a timed routine, which runs at once up to its first wait. It ends early when the object is
        // deactivated or destroyed; the component's own switch does not matter to it.
        RoutineLink Run(Routine routine);
        RoutineLink Delay(float seconds, std::function<void()> action); // 0 is the next frame
        RoutineLink Repeat(float delay, float interval, std::function<void()> action);
        RoutineLink When(std::function<bool()> test, std::function<void()> action, float interval = 0);
        void StopRoutines();

        // The same for an operation by its name.
        void CallLater(const std::string& operation, float delay, float interval = 0);

        template <class T>
        static void Announce()
        {
            ComponentClass::Announce(ComponentClass::Of<T>());
        }

    private:
        friend class Cloner;
        friend class Object;
        friend class Lifecycle;
        friend class Routines;

        Object* object_ = nullptr;
        const ComponentClass* class_ = nullptr;
        std::vector<RoutineLink> routines_;
        std::vector<Binding> bindings_;
        std::shared_ptr<char> whileOn_;
        int places_[3] = {-1, -1, -1}; // in the lists of frame, late frame and physics calls
        bool isEnabled_ = true;
        bool isAwake_ = false;
        bool isOn_ = false; // between OnEnable and OnDisable
        bool isStarted_ = false;
        bool isDestroyed_ = false;
    };

    template <class T>
    ComponentClass ComponentClass::Describe()
    {
        using Call = void (Component::*)();
        ComponentClass known;
        known.Name = NameOf(typeid(T));
        if constexpr (!std::is_abstract_v<T>)
            known.Create = []() -> Ref<Component> { return MakeRef<T>(); };
        known.Fields = &TypeOf<T>();
        CollectOperations<T>(known.Operations);
        known.HasFrame = !std::is_same_v<decltype(&T::OnFrame), Call>;
        known.HasLateFrame = !std::is_same_v<decltype(&T::OnLateFrame), Call>;
        known.HasPhysicsStep = !std::is_same_v<decltype(&T::OnPhysicsStep), Call>;
        return known;
    }

    template <class T, class From>
    void ComponentClass::CollectOperations(std::vector<Operation>& operations)
    {
        OperationCollector<T> collector(operations);
        From::VisitOperations(collector);
        if constexpr (!std::is_void_v<typename From::FieldsBase>)
            CollectOperations<T, typename From::FieldsBase>(operations);
    }
}

// Who knows a component needs its object too; the two headers include each other.
#include "platform/objects/Object.h"
