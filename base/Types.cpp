/*
 * Reads, writes, empties, tests and copies values that are known only by an address and a Type.
 * Each function chooses by Kind: plain values are handled in place, containers and references
 * through the table of operations that their Type carries, and records field by field, which leads
 * back into the same function for the parts. Map keys also go to text and back here. Addresses are
 * cast without a check, so each must point to a constructed value of exactly the given type.
 */
#include "base/Types.h"

#include <charconv>
#include <cstring>
#include <limits>
#include <stdexcept>

#include "base/Records.h"

namespace Trelvane
{
    namespace
    {
        template <class Operations>
        const Operations& Of(const Type& type)
        {
            return *static_cast<const Operations*>(type.Operations);
        }

        template <class T>
        bool WriteAs(void* value, int64_t number)
        {
            // A number that does not survive the way there and back does not fit: 300 becomes 44
            // as uint8_t, -1 becomes 4294967295 as uint32_t. The value is then left as it was.
            const auto narrow = static_cast<T>(number);
            if (static_cast<int64_t>(narrow) != number)
                return false;
            std::memcpy(value, &narrow, sizeof(T));
            return true;
        }

        template <class T>
        int64_t ReadAs(const void* value)
        {
            T number;
            // Copied as bytes, since the memory may belong to an enumeration and not to a T.
            std::memcpy(&number, value, sizeof(T));
            return static_cast<int64_t>(number);
        }

        // Makes a new object of the class that the referenced one really has, so a derived object
        // keeps its own fields behind a reference to its base. Each reference gets its own copy,
        // even where two shared one object. References must not form a ring, as each is followed
        // afresh.
        void CopyRef(const Type& type, const void* from, void* to)
        {
            const auto& operations = Of<RefOperations>(type);
            const void* object = operations.Get(from);
            if (!object)
                return operations.Set(to, nullptr);

            const auto& declared = type.Item->AsRecord();
            const auto* actual = Record::Find(operations.DynamicType(object));
            if (!actual)
                throw std::logic_error("not in any RECORDS line: a class derived from " + declared.Name());
            auto copy = actual->Create();
            // Field offsets count from the start of the whole object, not from the part that the
            // reference points to.
            CopyDeep(actual->Type(), operations.WholeObject(object), copy.get());
            auto* part = static_cast<std::byte*>(copy.get()) + actual->OffsetOf(declared).value_or(0);
            // The new reference owns the whole copy but points to its declared part. That part is
            // worked out above, before copy is moved from and left empty.
            operations.Set(to, std::shared_ptr<void>(std::move(copy), part));
        }
    }

    const Record& Type::AsRecord() const
    {
        // Set by the constructor of the class's Record, and null until that has run.
        if (!Registered)
            throw std::logic_error(std::string("not in any RECORDS line: ") + Name);
        return *Registered;
    }

    int64_t ReadInteger(const Type& type, const void* value)
    {
        switch (type.Size)
        {
        case 1: return type.IsSigned ? ReadAs<int8_t>(value) : ReadAs<uint8_t>(value);
        case 2: return type.IsSigned ? ReadAs<int16_t>(value) : ReadAs<uint16_t>(value);
        case 4: return type.IsSigned ? ReadAs<int32_t>(value) : ReadAs<uint32_t>(value);
        // With eight bytes the sign is not looked at: an unsigned 2^64 - 1 reads as -1, and
        // WriteInteger turns -1 back into the same bits.
        default: return ReadAs<int64_t>(value);
        }
    }

    bool WriteInteger(const Type& type, void* value, int64_t number)
    {
        switch (type.Size)
        {
        case 1: return type.IsSigned ? WriteAs<int8_t>(value, number) : WriteAs<uint8_t>(value, number);
        case 2: return type.IsSigned ? WriteAs<int16_t>(value, number) : WriteAs<uint16_t>(value, number);
        case 4: return type.IsSigned ? WriteAs<int32_t>(value, number) : WriteAs<uint32_t>(value, number);
        default: return WriteAs<int64_t>(value, number);
        }
    }

    void SetToZero(const Type& type, void* value)
    {
        switch (type.Kind)
        {
        case EKind::Bool:
        case EKind::Int:
        case EKind::Real:
        case EKind::Enum: std::memset(value, 0, type.Size); break;
        case EKind::Text: static_cast<std::string*>(value)->clear(); break;
        case EKind::Bytes: static_cast<std::vector<uint8_t>*>(value)->clear(); break;
        case EKind::Date: *static_cast<DateTime*>(value) = {}; break;
        case EKind::Record:
            // Reaches the listed fields, those of the base included; other members stay as they
            // are.
            for (const auto& field : type.AsRecord().Fields())
                SetToZero(*field.Type, field.In(value));
            break;
        case EKind::Optional: Of<OptionalOperations>(type).Reset(value); break;
        // Lets go of the object without changing it for its other holders.
        case EKind::Ref: Of<RefOperations>(type).Set(value, nullptr); break;
        case EKind::List:
        {
            const auto& list = Of<ListOperations>(type);
            list.Resize(value, 0);
            for (size_t i = 0; i < list.Count(value); ++i) // a fixed list keeps its length
                SetToZero(*type.Item, list.At(value, i));
            break;
        }
        case EKind::Set: Of<SetOperations>(type).Clear(value); break;
        case EKind::Map: Of<MapOperations>(type).Clear(value); break;
        case EKind::Other: type.AsOther().Reset(value); break;
        }
    }

    // Not the exact counterpart of SetToZero: a record never counts as zero, even with every field
    // at zero, and neither does a fixed list that has items. An optional that holds 0 counts as
    // filled.
    bool IsZero(const Type& type, const void* value)
    {
        switch (type.Kind)
        {
        case EKind::Bool: return !*static_cast<const bool*>(value);
        case EKind::Int:
        case EKind::Enum: return ReadInteger(type, value) == 0;
        case EKind::Real:
            return type.Size == sizeof(float) ? *static_cast<const float*>(value) == 0
                                              : *static_cast<const double*>(value) == 0;
        case EKind::Text: return static_cast<const std::string*>(value)->empty();
        case EKind::Bytes: return static_cast<const std::vector<uint8_t>*>(value)->empty();
        case EKind::Date: return static_cast<const DateTime*>(value)->Ticks == 0;
        case EKind::Optional: return !Of<OptionalOperations>(type).Get(const_cast<void*>(value));
        case EKind::Ref: return !Of<RefOperations>(type).Get(value);
        case EKind::List: return Of<ListOperations>(type).Count(value) == 0;
        case EKind::Map: return Of<MapOperations>(type).Count(value) == 0;
        case EKind::Set:
        {
            // An item that the walk visits turns the flag off; with none it stays true.
            bool empty = true;
            Of<SetOperations>(type).Walk(value, &empty,
                                         [](void* context, const void*) { *static_cast<bool*>(context) = false; });
            return empty;
        }
        case EKind::Other: return type.AsOther().IsZero(value);
        case EKind::Record: return false;
        }
        return false;
    }

    std::string KeyText(const Type& type, const void* key)
    {
        switch (type.Kind)
        {
        case EKind::Text: return *static_cast<const std::string*>(key);
        case EKind::Enum: return type.Names().Text(ReadInteger(type, key));
        case EKind::Int: return std::to_string(ReadInteger(type, key));
        default: throw std::logic_error("the key of a map that travels is a text, a number or an enumeration");
        }
    }

    bool ParseKey(const Type& type, std::string_view text, void* key)
    {
        if (type.Kind == EKind::Text)
        {
            *static_cast<std::string*>(key) = text;
            return true;
        }
        if (type.Kind == EKind::Enum)
        {
            const auto value = type.Names().Parse(text);
            return value && WriteInteger(type, key, *value);
        }
        int64_t number = 0;
        const auto end = text.data() + text.size();
        const auto parsed = std::from_chars(text.data(), end, number);
        // The whole text has to be the number: 12a stops at the a, an empty text or a leading plus
        // or blank fails at once, and 300 is refused for a one-byte key.
        return parsed.ec == std::errc() && parsed.ptr == end && WriteInteger(type, key, number);
    }

    void* PutByText(const Type& type, void* map, std::string_view key)
    {
        std::string text;
        int64_t number = 0;
        // The key needs room of its own before it can be put in: text for a string, or number,
        // whose eight bytes hold an integer or enumeration of any size, written from the first
        // byte on. If the key does not parse, the map is not touched.
        void* place = type.Key->Kind == EKind::Text ? static_cast<void*>(&text) : &number;
        return ParseKey(*type.Key, key, place) ? Of<MapOperations>(type).Put(map, place) : nullptr;
    }

    // The two addresses must belong to different values, as sets and maps are emptied before the
    // source is read. What the target held is replaced, except for members of a record that are
    // not among its fields.
    void CopyDeep(const Type& type, const void* from, void* to)
    {
        switch (type.Kind)
        {
        case EKind::Bool:
        case EKind::Int:
        case EKind::Real:
        case EKind::Enum: std::memcpy(to, from, type.Size); break;
        case EKind::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); break;
        case EKind::Bytes:
            *static_cast<std::vector<uint8_t>*>(to) = *static_cast<const std::vector<uint8_t>*>(from);
            break;
        case EKind::Date: *static_cast<DateTime*>(to) = *static_cast<const DateTime*>(from); break;
        case EKind::Record:
            for (const auto& field : type.AsRecord().Fields())
                CopyDeep(*field.Type, field.In(from), field.In(to));
            break;
        case EKind::Optional:
        {
            const auto& optional = Of<OptionalOperations>(type);
            if (const void* item = optional.Get(const_cast<void*>(from)))
                CopyDeep(*type.Item, item, optional.Emplace(to));
            else
                optional.Reset(to);
            break;
        }
        case EKind::Ref: CopyRef(type, from, to); break;
        case EKind::List:
        {
            const auto& list = Of<ListOperations>(type);
            // The target needs its items before they can be copied into.
            list.Resize(to, list.Count(from));
            for (size_t i = 0; i < list.Count(from); ++i)
                CopyDeep(*type.Item, list.At(const_cast<void*>(from), i), list.At(to, i));
            break;
        }
        case EKind::Set:
        {
            // The lambdas below capture nothing, so what they need travels through this one
            // pointer. Item is set anew at each step of the walk, because the inner function is
            // told only where to write.
            struct Context
            {
                const Type& Set;
                void* To;
                const void* Item;
            } context{type, to, nullptr};
            const auto& set = Of<SetOperations>(type);
            set.Clear(to);
            set.Walk(from, &context,
                     [](void* pointer, const void* item)
                     {
                         auto& copy = *static_cast<Context*>(pointer);
                         copy.Item = item;
                         Of<SetOperations>(copy.Set).Insert(copy.To, pointer,
                                                            [](void* inner, void* target)
                                                            {
                                                                auto& one = *static_cast<Context*>(inner);
                                                                CopyDeep(*one.Set.Item, one.Item, target);
                                                                return true;
                                                            });
                     });
            break;
        }
        case EKind::Map:
        {
            const auto& map = Of<MapOperations>(type);
            map.Clear(to);
            // Put gives the place of the value under that key, which is then filled. Going by
            // index puts the keys in the order of the source.
            for (size_t i = 0; i < map.Count(from); ++i)
                CopyDeep(*type.Item, map.ValueAt(const_cast<void*>(from), i), map.Put(to, map.KeyAt(from, i)));
            break;
        }
        case EKind::Other: type.AsOther().Copy(from, to); break;
        }
    }
}
