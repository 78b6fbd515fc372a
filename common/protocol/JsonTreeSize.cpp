/*
 * Measures a value as a whole, then walks down through its records, lists, maps, optionals and
 * refs, adding up under each member name how often it occurs and how many characters it takes.
 * Member measures one named value and books it, then Into opens it and returns to Member for the
 * fields and map entries inside. A member's size includes what lies below it, so the totals
 * overlap and do not add up to the whole.
 */
#include "common/protocol/JsonTreeSize.h"

#include <unordered_set>

namespace Trelvane::Common
{
    struct JsonTreeSize::Walk
    {
        JsonTreeSize& Owner;
        Lengths Found{};
        // Objects already opened: a shared one is opened once, and refs that lead in a circle come
        // to an end.
        std::unordered_set<const void*> Visited{};

        void Add(const std::string& name, int size)
        {
            auto& sizes = Found[name];
            ++sizes.Count;
            sizes.Size += size;
        }

        void Member(std::string_view name, const Type& type, const void* value)
        {
            if (type.Kind == EKind::Ref && IsZero(type, value))
                return;
            try
            {
                // The 3 is two quotes and a colon: "Id":12 takes 2 + 2 + 3 = 7. If GetLength
                // throws, Add is not reached and the totals stay as they were.
                Add(std::string(name), Owner.GetLength(type, value) + static_cast<int>(name.size()) + 3);
            }
            catch (const std::exception& error)
            {
                Owner.Logs.push_back(std::string(name) + ": " + error.what());
                return;
            }
            Into(type, value);
        }

        void Into(const Type& type, const void* value)
        {
            switch (type.Kind)
            {
            case EKind::Optional:
                if (const void* item =
                        static_cast<const OptionalOperations*>(type.Operations)->Get(const_cast<void*>(value)))
                    Into(*type.Item, item);
                break;
            case EKind::Ref:
            {
                const auto& ref = *static_cast<const RefOperations*>(type.Operations);
                const void* object = ref.Get(value);
                // Member drops null refs, so this one comes from a list, an optional or the root.
                if (!object)
                    return Add("null", 10);
                if (const auto* record = Record::Find(ref.DynamicType(object)); record && Visited.insert(object).second)
                    Into(record->Type(), ref.WholeObject(object));
                break;
            }
            case EKind::Record:
                for (const auto& field : type.AsRecord().Fields())
                    Member(field.Name, *field.Type, field.In(value));
                break;
            case EKind::List:
            {
                const auto& list = *static_cast<const ListOperations*>(type.Operations);
                for (size_t i = 0; i < list.Count(value); ++i)
                    Into(*type.Item, list.At(const_cast<void*>(value), i));
                break;
            }
            case EKind::Map:
            {
                const auto& map = *static_cast<const MapOperations*>(type.Operations);
                for (size_t i = 0; i < map.Count(value); ++i)
                {
                    // Entries of all maps in the payload are summed under these two names.
                    Member("Key", *type.Key, map.KeyAt(value, i));
                    Member("Value", *type.Item, map.ValueAt(const_cast<void*>(value), i));
                }
                break;
            }
            default: break; // a leaf
            }
        }
    };

    JsonTreeSize::Lengths JsonTreeSize::Measure(const Type& type, const void* root)
    {
        Walk walk{*this};
        const std::string name = "AllObject " + (type.Registered ? type.Registered->Name() : std::string());
        // Measured outside the try in Member, so a failure here goes to the caller.
        walk.Add(name, GetLength(type, root) + static_cast<int>(name.size()) + 3);
        walk.Into(type, root);
        // Found is a member of walk and would be copied without the move.
        return std::move(walk.Found);
    }
}
