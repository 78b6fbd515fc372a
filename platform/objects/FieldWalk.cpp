/*
 * Finds the links inside a value from the description of its type, without knowing its C++ type.
 * VisitLinks goes down through records, optionals, lists and maps with an untyped pointer and
 * hands each link it meets to the callback. It asks HasLinks about the items first, so a container
 * of plain values is not gone through. WrittenName stands apart and only reshapes the name of a
 * field.
 */
#include "platform/objects/FieldWalk.h"

#include "base/Records.h"

namespace Trelvane::Platform
{
    // Judges by the type alone, so an empty list of links still answers true.
    bool HasLinks(const Type& type)
    {
        switch (type.Kind)
        {
        case EKind::Other: return dynamic_cast<const LinkKind*>(&type.AsOther());
        case EKind::Optional:
        case EKind::List:
        case EKind::Map: return HasLinks(*type.Item);
        case EKind::Record:
            return std::ranges::any_of(type.AsRecord().Fields(),
                                       [](const Field& field) { return HasLinks(*field.Type); });
        default: return false;
        }
    }

    void VisitLinks(const Type& type, void* value, const std::function<void(const LinkKind& kind, void* link)>& visit)
    {
        switch (type.Kind)
        {
        case EKind::Other:
            if (const auto* kind = dynamic_cast<const LinkKind*>(&type.AsOther()))
                visit(*kind, value);
            break;
        case EKind::Record:
            for (const auto& field : type.AsRecord().Fields())
                VisitLinks(*field.Type, field.In(value), visit);
            break;
        case EKind::Optional:
            // An optional that gives nullptr here holds nothing to go into.
            if (void* item = static_cast<const OptionalOperations*>(type.Operations)->Get(value))
                VisitLinks(*type.Item, item, visit);
            break;
        case EKind::List:
        {
            const auto& list = *static_cast<const ListOperations*>(type.Operations);
            // Asked once for the whole list: a thousand numbers cost one test and no visits.
            if (HasLinks(*type.Item))
                for (size_t i = 0; i < list.Count(value); ++i)
                    VisitLinks(*type.Item, list.At(value, i), visit);
            break;
        }
        case EKind::Map:
        {
            const auto& map = *static_cast<const MapOperations*>(type.Operations);
            // Only the values of a map are visited, not its keys.
            if (HasLinks(*type.Item))
                for (size_t i = 0; i < map.Count(value); ++i)
                    VisitLinks(*type.Item, map.ValueAt(value, i), visit);
            break;
        }
        default: break;
        }
    }

    std::string WrittenName(std::string_view field)
    {
        std::string name(field);
        if (name.ends_with('_'))
        {
            // "count_" becomes "Count", while "count" without the underscore stays as it is. A
            // lone "_" ends up empty, hence the test before name[0].
            name.pop_back();
            if (!name.empty() && name[0] >= 'a' && name[0] <= 'z')
                name[0] = static_cast<char>(name[0] - 'a' + 'A');
        }
        return name;
    }
}
