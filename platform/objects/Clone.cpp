/*
 * Copies a tree in two passes and then places it. CopyTree first makes the objects and components
 * and notes in copies_ which copy belongs to which original; Connect then fills in fields, links
 * and bindings, which may lead anywhere in the tree. What leads out of the tree keeps its target,
 * as CopyOf knows no copy of it. Settle comes last, because entering a scene is what can wake the
 * copy.
 */
#include "platform/objects/Clone.h"

#include <unordered_map>

#include "base/Records.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/FieldWalk.h"

namespace Trelvane::Platform
{
    // Copies one tree. While it is made it belongs to no scene, so that nothing wakes before all is in place.
    class Cloner
    {
    public:
        Ref<Object> Copy(const Object& original)
        {
            auto copy = CopyTree(original);
            for (const auto& [from, to] : components_)
                Connect(*from, *to);
            return copy;
        }

        // nullptr for what is not part of the tree.
        Subscriber* CopyOf(const Subscriber* original) const
        {
            const auto copy = copies_.find(original);
            return copy == copies_.end() ? nullptr : copy->second;
        }

    private:
        Ref<Object> CopyTree(const Object& original)
        {
            auto copy = Object::CreateTemplate(original.Name);
            copy->Tag = original.Tag;
            copy->Layer = original.Layer;
            copy->IsStatic = original.IsStatic;
            copy->isActiveSelf_ = original.isActiveSelf_;
            copies_[&original] = copy.get();

            for (const auto& component : original.components_)
            {
                // The new template already has its transform, so that one is filled instead of
                // adding a second.
                const bool isPlace = component.get() == original.transform_;
                auto& target = isPlace ? *copy->transform_ : copy->AddComponent(component->Class());
                target.isEnabled_ = component->isEnabled_;
                copies_[component.get()] = &target;
                components_.emplace_back(component.get(), &target);
            }
            copy->children_.reserve(original.children_.size());
            for (const auto& child : original.children_)
            {
                auto childCopy = CopyTree(*child);
                childCopy->parent_ = copy.get();
                copy->children_.push_back(std::move(childCopy));
            }
            return copy;
        }

        // Fields are copied when everything that a link may lead to has its copy.
        void Connect(const Component& from, Component& to)
        {
            const auto& kind = from.Class();
            // The cast to void gives the start of the whole object, from which fields are counted;
            // the Component part need not lie there.
            const auto* source = static_cast<const std::byte*>(dynamic_cast<const void*>(&from));
            auto* target = static_cast<std::byte*>(dynamic_cast<void*>(&to));
            if (kind.Fields->Registered)
                for (const auto& field : kind.Fields->AsRecord().Fields())
                    CopyDeep(*field.Type, field.In(source), field.In(target));
            // The copied links still lead to the originals. Those inside the tree are turned to
            // the copies: a parent's link to its own child ends at the new child, one to an object
            // elsewhere stays.
            for (const auto* field : kind.LinkFields())
                VisitLinks(*field->Type, field->In(target),
                           [this](const LinkKind& link, void* value)
                           {
                               if (auto* copy = CopyOf(link.Target(value)))
                                   link.Redirect(value, copy);
                           });
            // Taken by value, so the original keeps its own binding. The handlers of an event are
            // not copied with it, so Bind has to connect them anew.
            for (auto binding : from.bindings_)
            {
                // The event lies at the same distance in both: 96 bytes into the original means 96
                // bytes into the copy.
                binding.Event = target + (static_cast<const std::byte*>(binding.Event) - source);
                if (auto* copy = CopyOf(binding.Target.Get()))
                    binding.Target = static_cast<Component*>(copy);
                to.Bind(std::move(binding));
            }
        }

        std::unordered_map<const Subscriber*, Subscriber*> copies_;
        std::vector<std::pair<const Component*, Component*>> components_;
    };

    namespace
    {
        void Settle(const Ref<Object>& copy, const ClonePlace& place)
        {
            // Comes before SetParent in both branches, so that a copy that is to stay inactive
            // does not wake on the way in.
            if (place.IsInactive)
                copy->SetActive(false);
            auto& transform = copy->GetTransform();
            if (place.Position || place.Rotation)
            {
                // The place must be right before anything wakes.
                const bool isActive = copy->IsActiveSelf();
                copy->SetActive(false);
                copy->SetParent(place.Parent, place.Pose);
                if (const auto* area = copy->GetComponent<Rectangle>())
                    area->Position(); // a widget goes to its own place first, and would do so later
                // Set after SetParent, because these are places in the world, and a new parent
                // would move a copy that keeps its local place.
                if (place.Position)
                    transform.SetPosition(*place.Position);
                if (place.Rotation)
                    transform.SetRotation(*place.Rotation);
                // Puts back the state from before, so a copy that IsInactive has switched off
                // stays off.
                copy->SetActive(isActive);
            }
            else
                copy->SetParent(place.Parent, place.Pose);
        }
    }

    Object* Clone(const Object* original, const ClonePlace& place)
    {
        if (!original)
            return nullptr;
        const auto copy = Cloner().Copy(*original);
        copy->Name += "(Clone)";
        Settle(copy, place);
        return copy.get();
    }

    Component* CloneComponent(const Component* original, const ClonePlace& place)
    {
        if (!original)
            return nullptr;
        Cloner cloner;
        const auto copy = cloner.Copy(original->GetObject());
        copy->Name += "(Clone)";
        // Looked up by the original's address, so the right one is found even if the object has
        // several of this class.
        auto* component = static_cast<Component*>(cloner.CopyOf(original));
        Settle(copy, place);
        return component;
    }
}
