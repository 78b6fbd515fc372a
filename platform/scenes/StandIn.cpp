/*
 * Builds an object around one component class and gives the links of that component something to
 * point at. LinkAll connects each link to a fitting object above or else to a new child, and calls
 * itself for components on such children that need links too. CreateStandIn starts this at the top
 * and asks about a StandInLook last, when the tree is complete.
 */
#include "platform/scenes/StandIn.h"

#include "base/Records.h"
#include "platform/interface/StandInLook.h"
#include "platform/objects/FieldWalk.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Lists of links get one item: it serves as the pattern of further ones.
        void FillLists(const Type& type, void* value)
        {
            // The item's type is asked as well, so lists of plain values stay empty; a list with
            // entries keeps them as they are.
            if (type.Kind != EKind::List || !HasLinks(*type.Item))
                return;
            const auto& list = *static_cast<const ListOperations*>(type.Operations);
            if (list.Count(value) == 0)
                list.Resize(value, 1);
        }

        // The platform's own components find or make what they need when they wake.
        bool NeedsLinks(const ComponentClass& kind)
        {
            // Registered is tested first, because the name is taken from the record; a class
            // without one counts as needing links.
            return !kind.Fields->Registered || !kind.Fields->AsRecord().Name().starts_with("Trelvane.Platform.");
        }

        void LinkAll(Object& object, Component& component)
        {
            // A dynamic_cast to void* gives the start of the whole object, which may differ from
            // where its Component part lies.
            void* whole = dynamic_cast<void*>(&component);
            for (const auto* field : component.Class().LinkFields())
            {
                FillLists(*field->Type, field->In(whole));
                VisitLinks(*field->Type, field->In(whole),
                           [&](const LinkKind& kind, void* link)
                           {
                               const auto* linked = ComponentClass::FindConcrete(kind.ClassName());
                               // What is there above is meant: a row's link to its window.
                               if (linked && NeedsLinks(*linked))
                                   for (auto* above = object.Parent(); above; above = above->Parent())
                                       if (kind.Set(link, *above))
                                           return;
                               // Reached when nothing above took the link. If no concrete class
                               // was found for it, the child stays without a further component.
                               auto& child = Object::Create(WrittenName(field->Name), &object);
                               if (linked && linked->Name != "Transform")
                               {
                                   auto& part = child.AddComponent(*linked);
                                   // The search above also ends circles: a class that links to its
                                   // own kind gets one child, whose own link then finds the
                                   // parent.
                                   if (NeedsLinks(*linked))
                                       LinkAll(child, part);
                               }
                               // Comes after AddComponent, since Set looks for the linked class on
                               // the child.
                               kind.Set(link, child);
                           });
            }
        }
    }

    Ref<Object> CreateStandIn(std::string name, const ComponentClass& kind)
    {
        auto object = Object::CreateTemplate(std::move(name));
        LinkAll(*object, object->AddComponent(kind));
        if (StandInLook::Suits(*object))
            object->AddComponent<StandInLook>();
        return object;
    }
}
