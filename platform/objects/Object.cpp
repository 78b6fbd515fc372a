/*
 * Keeps the tree of objects and the components on them. A parent owns its children and an object
 * its components through references, while the pointers back up are plain and are cleared when the
 * owner goes. Changes of activity, parent or components end in a call to Lifecycle, which decides
 * what the components are told. Destroy and its timed form only queue, while DestroyNow acts at
 * once, and that decides which loops need a copy of a list.
 */
#include "platform/objects/Object.h"

#include <atomic>

#include "platform/objects/Lifecycle.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Platform
{
    namespace
    {
        int NextNumber()
        {
            // The first number is 1. The counter is atomic, so two threads do not get the same
            // one.
            static std::atomic<int> last = 0;
            return ++last;
        }
    }

    Object::Object(std::string name) : Name(std::move(name)), number_(NextNumber()) {}

    Object::~Object()
    {
        // Someone else may still hold a component or child; without this it would point to a freed
        // object.
        for (const auto& component : components_)
            component->object_ = nullptr;
        for (const auto& child : children_)
            child->parent_ = nullptr;
    }

    Ref<Object> Object::CreateTemplate(std::string name)
    {
        const Ref<Object> object(new Object(std::move(name)));
        object->transform_ = &object->AddComponent<Transform>();
        return object;
    }

    Object& Object::Create(std::string name, Object* parent)
    {
        const auto object = CreateTemplate(std::move(name));
        // The list of the parent now holds the object, so the reference stays good after the local
        // one ends.
        object->SetParent(parent, EPose::KeepLocal);
        return *object;
    }

    void Object::SetActive(bool isActive)
    {
        isActiveSelf_ = isActive;
        Lifecycle::Refresh(*this);
    }

    Component& Object::AddComponent(const ComponentClass& kind)
    {
        if (!kind.Create)
            throw std::logic_error("a component of the abstract class " + kind.Name);
        const auto component = kind.Create();
        // Class and object must be set before Switch, which may run OnWake and OnEnable before
        // this method returns. On an inactive object, such as a template, they wait until it
        // wakes.
        component->class_ = &kind;
        component->object_ = this;
        components_.push_back(component);
        Lifecycle::Switch(*component);
        return *component;
    }

    // ---- the tree ----

    Object* Object::Parent() const
    {
        // The top of a scene is hidden from callers, though parent_ does point to it.
        return parent_ && !parent_->isScene_ ? parent_ : nullptr;
    }

    void Object::SetParent(Object* parent, EPose pose)
    {
        if (!parent)
            parent = &Scenes::Of(*this);
        // IsBelow counts the object itself, so it cannot become its own parent directly either.
        // Both checks come before the first change, so a refusal leaves the tree as it was.
        if (parent->IsBelow(*this))
            throw std::logic_error(Name + " would become its own parent");
        if (parent->isDestroyed_ || isDestroyed_)
            throw std::logic_error(Name + " or its new parent " + parent->Name + " is destroyed");

        // Read under the old parent; after the move the same questions would be answered from the
        // new one.
        const auto position = transform_->Position();
        const auto rotation = transform_->Rotation();
        const auto scale = transform_->WorldScale();

        // Keeps the object alive between leaving one list and entering the other. Under the same
        // parent it moves to the end of the list.
        const auto self = shared_from_this();
        if (parent_)
            std::erase(parent_->children_, self);
        parent_ = parent;
        parent->children_.push_back(self);

        transform_->Change();
        if (pose == EPose::KeepWorld)
            transform_->Fit(position, rotation, scale);
        if (pose == EPose::Zero)
            transform_->SetLocalPosition({}), transform_->SetLocalRotation({}), transform_->SetScale(1);
        // Last, so that the calls see the new parent and the final pose. A move between two active
        // parents changes no state and calls nothing.
        Lifecycle::Refresh(*this);
    }

    Object* Object::Child(int index) const
    {
        return index >= 0 && index < ChildCount() ? children_[static_cast<size_t>(index)].get() : nullptr;
    }

    Object* Object::Child(std::string_view name) const
    {
        const auto found = std::ranges::find(children_, name, [](const auto& child) -> auto& { return child->Name; });
        return found == children_.end() ? nullptr : found->get();
    }

    Ref<Object> Object::TakeChild(int index)
    {
        // A wrong index throws here, a negative one too, since it becomes a huge size_t. Activity
        // is not refreshed.
        auto child = children_.at(static_cast<size_t>(index));
        children_.erase(children_.begin() + index);
        child->parent_ = nullptr;
        child->transform_->Change();
        return child;
    }

    int Object::SiblingIndex() const
    {
        if (!parent_)
            return 0;
        const auto found = std::ranges::find(parent_->children_, this, [](const auto& child) { return child.get(); });
        return static_cast<int>(found - parent_->children_.begin());
    }

    void Object::SetSiblingIndex(int index)
    {
        if (!parent_)
            return;
        auto& siblings = parent_->children_;
        const auto from = siblings.begin() + SiblingIndex();
        const auto to = siblings.begin() + std::clamp(index, 0, parent_->ChildCount() - 1);
        // In [A, B, C, D], moving A to 2 gives [B, C, A, D], and moving D to 1 gives [A, D, B, C];
        // the others keep their order.
        if (from < to)
            std::rotate(from, from + 1, to + 1);
        else
            std::rotate(to, from, from + 1);
    }

    Object* Object::Find(const std::function<bool(Object&)>& test)
    {
        if (test(*this))
            return this;
        for (const auto& child : children_)
            if (auto* found = child->Find(test))
                return found;
        return nullptr;
    }

    Object* Object::FindBelow(std::string_view name)
    {
        // Depth first: a match deep under the first child wins over the second child itself.
        return Find([&](Object& object) { return &object != this && object.Name == name; });
    }

    bool Object::IsBelow(const Object& other) const
    {
        for (const auto* object = this; object; object = object->parent_)
            if (object == &other)
                return true;
        return false;
    }

    void Object::Walk(bool inactiveToo, const std::function<void(Object&)>& visit)
    {
        // An inactive object hides its whole tree. The loop below runs over the live list, so
        // visit must not add or remove children of an object being walked.
        if (!inactiveToo && !isActive_)
            return;
        visit(*this);
        for (const auto& child : children_)
            child->Walk(inactiveToo, visit);
    }

    // ---- the end ----

    void Object::Destroy()
    {
        Lifecycle::Current().DestroyAtEnd(shared_from_this());
    }

    void Object::Destroy(float seconds)
    {
        // Zero or less means the end of this frame.
        if (seconds > 0)
            Lifecycle::Current().DestroyLater(*this, seconds);
        else
            Destroy();
    }

    void Object::DestroyNow()
    {
        Lifecycle::Destroy(*this);
    }

    void Object::DestroyChildren()
    {
        // Needs no copy, because Destroy only queues and leaves children_ alone.
        for (auto child = children_.rbegin(); child != children_.rend(); ++child)
            (*child)->Destroy();
    }

    void Object::DestroyChildrenNow()
    {
        // DestroyNow takes each child out of children_, which would break a loop over the list
        // itself.
        const auto children = children_;
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            (*child)->DestroyNow();
    }

    void Object::Keep()
    {
        auto* top = this;
        while (auto* parent = top->Parent())
            top = parent;
        top->SetParent(&Scenes::Kept(), EPose::KeepLocal);
    }

    // ---- messages ----

    void Object::Send(std::string_view operation)
    {
        // A copy, since an operation may add or remove components. Operations that want an
        // argument are passed over here.
        for (const auto& component : std::vector(components_))
            if (const auto* found = component->Class().FindOperation(operation); found && !found->Argument)
                found->Call(*component, nullptr);
    }

    void Object::Send(std::string_view operation, const Type& type, const void* argument)
    {
        for (const auto& component : std::vector(components_))
            if (const auto* found = component->Class().FindOperation(operation))
                if (!found->Argument || found->Argument == &type)
                    found->Call(*component, argument);
    }
}
