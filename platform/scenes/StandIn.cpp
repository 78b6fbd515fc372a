#include "platform/scenes/StandIn.h"

#include "base/Records.h"
#include "platform/objects/FieldWalk.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Lists of links get one item: it serves as the pattern of further ones.
        void FillLists(const Type& type, void* value)
        {
            if (type.Kind != EKind::List || !HasLinks(*type.Item))
                return;
            const auto& list = *static_cast<const ListOperations*>(type.Operations);
            if (list.Count(value) == 0)
                list.Resize(value, 1);
        }

        void LinkAll(Object& object, Component& component)
        {
            void* whole = dynamic_cast<void*>(&component);
            for (const auto* field : component.Class().LinkFields())
            {
                FillLists(*field->Type, field->In(whole));
                VisitLinks(*field->Type, field->In(whole),
                           [&](const LinkKind& kind, void* link)
                           {
                               // What is there above is meant: a row's link to its window.
                               for (auto* above = &object; above; above = above->Parent())
                                   if (above != &object && kind.ClassName() != "Object" && kind.Set(link, *above))
                                       return;
                               auto& child = Object::Create(WrittenName(field->Name), &object);
                               const auto* linked = ComponentClass::Find(kind.ClassName());
                               if (linked && linked->Create && linked->Name != "Transform")
                                   LinkAll(child, child.AddComponent(*linked));
                               kind.Set(link, child);
                           });
            }
        }
    }

    Ref<Object> CreateStandIn(std::string name, const ComponentClass& kind)
    {
        auto object = Object::CreateTemplate(std::move(name));
        LinkAll(*object, object->AddComponent(kind));
        return object;
    }
}
