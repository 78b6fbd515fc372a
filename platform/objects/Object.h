#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "platform/objects/Component.h"
#include "platform/objects/Transform.h"

namespace Trelvane::Platform
{
    // What happens to an object's place when it comes under another parent.
    enum class EPose
    {
        KeepWorld, // it stays where it is seen
        KeepLocal, // it keeps its numbers and is seen elsewhere
        Zero       // it goes to the parent's own place
    };

    // A named node of a scene: a place, children in order, and components that make it something.
    class Object : public Subscriber, public std::enable_shared_from_this<Object>
    {
    public:
        // An empty active object, under a parent or at the top of the active scene.
        static Object& Create(std::string name = "Object", Object* parent = nullptr);

        // Without scene and life: the beginning of a template.
        static Ref<Object> CreateTemplate(std::string name);

        Object(const Object&) = delete;
        ~Object();

        std::string Name;
        std::string Tag = "Untagged";
        int Layer = 0;
        bool IsStatic = false; // never moves, so that much can be prepared

        int Number() const { return number_; } // no other object of this run has it
        std::string ToText() const { return Name; }
        Transform& GetTransform() const { return *transform_; }

        // ---- activity ----

        bool IsActiveSelf() const { return isActiveSelf_; } // its own flag
        bool IsActive() const { return isActive_; }         // with all that is above it
        void SetActive(bool isActive);

        // ---- components ----

        template <class T>
        T& AddComponent()
        {
            return static_cast<T&>(AddComponent(ComponentClass::Of<T>()));
        }
        Component& AddComponent(const ComponentClass& kind);

        const std::vector<Ref<Component>>& Components() const { return components_; }

        // By class or interface: its own, the nearest one above (its own included), the first one below
        // (its own included, depth first).
        template <class T>
        T* GetComponent() const;
        template <class T>
        T& GetOrAddComponent();
        template <class T>
        T* GetComponentAbove() const;
        template <class T>
        T* GetComponentBelow(bool inactiveToo = false) const;

        template <class T>
        std::vector<T*> GetComponents() const;
        template <class T>
        std::vector<T*> GetComponentsBelow(bool inactiveToo = false) const;

        // ---- the tree ----

        Object* Parent() const; // nullptr at the top of a scene
        void SetParent(Object* parent, EPose pose = EPose::KeepWorld);

        // In the order of drawing and of lists. One that is to be destroyed stays until the frame ends.
        const std::vector<Ref<Object>>& Children() const { return children_; }
        int ChildCount() const { return static_cast<int>(children_.size()); }
        Object* Child(int index) const; // nullptr outside the list
        Object* Child(std::string_view name) const;
        int SiblingIndex() const;
        void SetSiblingIndex(int index); // beyond the end is the end

        // Takes a child out of a template's tree.
        Ref<Object> TakeChild(int index);

        // Calls for this object and all below it, depth first, until a call answers true: that object.
        Object* Find(const std::function<bool(Object&)>& test);
        void Walk(bool inactiveToo, const std::function<void(Object&)>& visit); // all of them
        Object* FindBelow(std::string_view name);                               // inactive ones too
        bool IsBelow(const Object& other) const;                                // or the same

        // ---- the end ----

        void Destroy();              // at the end of the frame; until then it lives and counts
        void Destroy(float seconds); // the same, later
        void DestroyNow();           // gone at once; safe in its own calls
        void DestroyChildren();      // last one first
        void DestroyChildrenNow();
        bool IsDestroyed() const { return isDestroyed_; }

        // Lives on when its scene is replaced; together with all of its tree.
        void Keep();

        // ---- messages ----

        // Calls the operation of that name on every component that has it; harmless when none has.
        void Send(std::string_view operation);
        template <class T>
        void Send(std::string_view operation, const T& argument)
        {
            Send(operation, TypeOf<T>(), &argument);
        }
        void Send(std::string_view operation, const Type& type, const void* argument);

    private:
        friend class Cloner;
        friend class Lifecycle;
        friend class Scenes;
        friend class Transform;

        explicit Object(std::string name);

        int number_;
        Object* parent_ = nullptr;
        std::vector<Ref<Object>> children_;
        std::vector<Ref<Component>> components_; // the transform first
        Transform* transform_ = nullptr;
        bool isActiveSelf_ = true;
        bool isActive_ = false;
        bool isScene_ = false; // the invisible top of a scene
        bool isDestroyed_ = false;
    };

    template <class T>
    T* Object::GetComponent() const
    {
        if constexpr (std::is_final_v<T>) // the interface asks for these many times in a frame
        {
            const auto* wanted = &TypeOf<T>();
            for (const auto& component : components_)
                if (component->Class().Fields == wanted)
                    return static_cast<T*>(component.get());
        }
        else
        {
            for (const auto& component : components_)
                if (auto* found = dynamic_cast<T*>(component.get()))
                    return found;
        }
        return nullptr;
    }

    template <class T>
    T& Object::GetOrAddComponent()
    {
        auto* found = GetComponent<T>();
        return found ? *found : AddComponent<T>();
    }

    template <class T>
    T* Object::GetComponentAbove() const
    {
        for (const auto* object = this; object; object = object->parent_)
            if (auto* found = object->GetComponent<T>())
                return found;
        return nullptr;
    }

    template <class T>
    T* Object::GetComponentBelow(bool inactiveToo) const
    {
        if (!inactiveToo && !isActive_)
            return nullptr;
        if (auto* found = GetComponent<T>())
            return found;
        for (const auto& child : children_)
            if (auto* found = child->GetComponentBelow<T>(inactiveToo))
                return found;
        return nullptr;
    }

    template <class T>
    std::vector<T*> Object::GetComponents() const
    {
        std::vector<T*> all;
        for (const auto& component : components_)
            if (auto* found = dynamic_cast<T*>(component.get()))
                all.push_back(found);
        return all;
    }

    template <class T>
    std::vector<T*> Object::GetComponentsBelow(bool inactiveToo) const
    {
        std::vector<T*> all;
        const_cast<Object*>(this)->Walk(inactiveToo, [&all](Object& object)
                                        { std::ranges::copy(object.GetComponents<T>(), std::back_inserter(all)); });
        return all;
    }

    template <class T>
    bool LinkOperations<T>::Set(void* link, Object& target) const
    {
        if constexpr (std::is_same_v<T, Object>)
            In(link) = &target;
        else
            In(link) = target.GetComponent<T>();
        return In(link);
    }

    template <class T>
    std::string LinkOperations<T>::ClassName() const
    {
        return ComponentClass::NameOf(typeid(T));
    }

    template <class T>
    T* Component::GetComponent() const
    {
        return object_->GetComponent<T>();
    }

    template <class T>
    T* Component::GetComponentAbove() const
    {
        return object_->GetComponentAbove<T>();
    }

    template <class T>
    T* Component::GetComponentBelow(bool inactiveToo) const
    {
        return object_->GetComponentBelow<T>(inactiveToo);
    }

    template <class T>
    std::vector<T*> Component::GetComponentsBelow(bool inactiveToo) const
    {
        return object_->GetComponentsBelow<T>(inactiveToo);
    }
}
