#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "base/DateTime.h"
#include "base/Enum.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"

// What a value is at run time. Readers, writers, copies and dumps are plain code over these tables.
namespace Trelvane
{
    class Record;
    class OtherKind;

    enum class EKind : uint8_t
    {
        Bool,
        Int,      // 1, 2, 4 or 8 bytes, signed or not
        Real,     // 4 or 8 bytes
        Text,     // std::string
        Bytes,    // std::vector<uint8_t>
        Date,     // DateTime
        Enum,     // like Int, with names
        Record,   // a struct with FIELDS, by value
        Optional, // std::optional
        Ref,      // std::shared_ptr to a record, or to one derived from it
        List,     // std::vector, std::deque, std::array
        Set,      // std::set
        Map,      // OrderedMap; keys are texts, whole numbers or enumeration members
        Other     // a kind that a room above describes by itself, as an OtherKind
    };

    struct Type
    {
        EKind Kind;
        uint32_t Size = 0;
        bool IsSigned = false;
        const char* Name = ""; // as the compiler prints it
        const EnumNames& (*Names)() = nullptr;
        const Type* Key = nullptr;          // of a map
        const Type* Item = nullptr;         // what an optional, reference, list, set or map holds
        const void* Operations = nullptr;   // the struct below that belongs to the kind
        const Record* Registered = nullptr; // set by RECORDS

        // The fields of a record. A record that no RECORDS line names is a mistake of its author.
        const Record& AsRecord() const;

        const OtherKind& AsOther() const { return *static_cast<const OtherKind*>(Operations); }
    };

    struct OptionalOperations
    {
        void* (*Get)(void*); // nullptr when empty
        void* (*Emplace)(void*);
        void (*Reset)(void*);
    };

    struct RefOperations
    {
        void* (*Get)(const void*);                 // nullptr when empty
        void (*Set)(void*, std::shared_ptr<void>); // a pointer to the declared type, nothing else
        const std::type_info& (*DynamicType)(const void* object);
        const void* (*WholeObject)(const void* object);
    };

    struct ListOperations
    {
        size_t (*Count)(const void*);
        bool (*Resize)(void*, size_t); // false when a fixed list is shorter
        void* (*At)(void*, size_t);
    };

    struct SetOperations
    {
        void (*Walk)(const void*, void* context, void (*visit)(void* context, const void* item));
        void (*Clear)(void*);
        // Puts in an item that `fill` has filled; nothing when fill answers false.
        bool (*Insert)(void*, void* context, bool (*fill)(void* context, void* item));
    };

    struct MapOperations
    {
        size_t (*Count)(const void*);
        const void* (*KeyAt)(const void*, size_t);
        void* (*ValueAt)(void*, size_t);
        void (*Clear)(void*);
        void* (*Put)(void*, const void* key); // the value to fill
    };

    // What the tables must know of a kind that a room above adds. That room finds its own kinds again by
    // deriving from this.
    class OtherKind
    {
    public:
        virtual void Copy(const void* from, void* to) const = 0;
        virtual void Reset(void* value) const = 0;
        virtual bool IsZero(const void* value) const = 0;

    protected:
        ~OtherKind() = default;
    };

    // One specialisation for every kind of type. A room above adds its own, with the kind Other and a
    // constant derived from OtherKind as its Operations.
    template <class T>
    struct TypeTable;

    template <class T>
    constexpr const Type& TypeOf()
    {
        return TypeTable<std::remove_cv_t<T>>::Value;
    }

    // Sets a value to its type's zero: 0, false, none, empty; in a record every field that travels.
    void SetToZero(const Type& type, void* value);

    // Tells whether a value is its type's zero. A record by value never is.
    bool IsZero(const Type& type, const void* value);

    // The whole number in a value of the kinds Int and Enum.
    int64_t ReadInteger(const Type& type, const void* value);
    // False, and nothing written, when the number does not fit.
    bool WriteInteger(const Type& type, void* value, int64_t number);

    // The key of a map as text: itself, its digits or its member name.
    std::string KeyText(const Type& type, const void* key);
    bool ParseKey(const Type& type, std::string_view text, void* key);

    // The place of a map's value under a key that is given as text; nullptr when the text is no such key.
    void* PutByText(const Type& type, void* map, std::string_view key);

    // A copy of all that travels, records behind references included; each copied one for itself.
    void CopyDeep(const Type& type, const void* from, void* to);

    template <class T>
    T DeepCopy(const T& value)
    {
        T copy{};
        CopyDeep(TypeOf<T>(), &value, &copy);
        return copy;
    }

    // ---- the tables themselves ----

    template <class T>
    concept IsClass = std::is_class_v<T>;
    template <class T>
    concept IsNumber = std::is_arithmetic_v<T>;
    template <class T>
    concept IsEnum = std::is_enum_v<T>;

    template <class T>
    constexpr const char* CompilerName()
    {
        return __PRETTY_FUNCTION__;
    }

    template <IsClass T>
    struct TypeTable<T>
    {
        // Not constant: RECORDS enters the record's fields here.
        static inline constinit Type Value{.Kind = EKind::Record, .Name = CompilerName<T>()};
    };

    template <IsNumber T>
    struct TypeTable<T>
    {
        static constexpr Type Value{.Kind = std::is_same_v<T, bool>       ? EKind::Bool
                                            : std::is_floating_point_v<T> ? EKind::Real
                                                                          : EKind::Int,
                                    .Size = sizeof(T),
                                    .IsSigned = std::is_signed_v<T>};
    };

    template <IsEnum T>
    struct TypeTable<T>
    {
        static const EnumNames& Names() { return NamesOf(T{}); }
        static constexpr Type Value{.Kind = EKind::Enum,
                                    .Size = sizeof(T),
                                    .IsSigned = std::is_signed_v<std::underlying_type_t<T>>,
                                    .Names = &Names};
    };

    template <>
    struct TypeTable<std::string>
    {
        static constexpr Type Value{.Kind = EKind::Text};
    };

    template <>
    struct TypeTable<std::vector<uint8_t>>
    {
        static constexpr Type Value{.Kind = EKind::Bytes};
    };

    template <>
    struct TypeTable<DateTime>
    {
        static constexpr Type Value{.Kind = EKind::Date};
    };

    template <class T>
    struct TypeTable<std::optional<T>>
    {
        static constexpr OptionalOperations Operations{
            [](void* value) -> void*
            {
                auto& optional = *static_cast<std::optional<T>*>(value);
                return optional ? &*optional : nullptr;
            },
            [](void* value) -> void* { return &static_cast<std::optional<T>*>(value)->emplace(); },
            [](void* value) { static_cast<std::optional<T>*>(value)->reset(); }};
        static constexpr Type Value{.Kind = EKind::Optional, .Item = &TypeOf<T>(), .Operations = &Operations};
    };

    template <class T>
    struct TypeTable<std::shared_ptr<T>>
    {
        static constexpr RefOperations Operations{
            [](const void* value) -> void*
            { return const_cast<std::remove_const_t<T>*>(static_cast<const std::shared_ptr<T>*>(value)->get()); },
            [](void* value, std::shared_ptr<void> object)
            { *static_cast<std::shared_ptr<T>*>(value) = std::static_pointer_cast<T>(std::move(object)); },
            [](const void* object) -> const std::type_info& { return typeid(*static_cast<const T*>(object)); },
            [](const void* object) -> const void*
            {
                if constexpr (std::is_polymorphic_v<T>)
                    return dynamic_cast<const void*>(static_cast<const T*>(object));
                else
                    return object;
            }};
        static constexpr Type Value{.Kind = EKind::Ref, .Item = &TypeOf<T>(), .Operations = &Operations};
    };

    template <class List>
    struct ListTable
    {
        static constexpr ListOperations Operations{
            [](const void* value) { return static_cast<const List*>(value)->size(); },
            [](void* value, size_t count)
            {
                if constexpr (requires(List& list) { list.resize(count); })
                    static_cast<List*>(value)->resize(count);
                return static_cast<List*>(value)->size() >= count;
            },
            [](void* value, size_t index) -> void* { return &(*static_cast<List*>(value))[index]; }};
        static constexpr Type Value{
            .Kind = EKind::List, .Item = &TypeOf<typename List::value_type>(), .Operations = &Operations};
    };

    template <class T>
    struct TypeTable<std::vector<T>> : ListTable<std::vector<T>>
    {
        static_assert(!std::is_same_v<T, bool>, "a list of flags is a std::deque<bool>");
    };

    template <class T>
    struct TypeTable<std::deque<T>> : ListTable<std::deque<T>>
    {
    };

    template <class T, size_t N>
    struct TypeTable<std::array<T, N>> : ListTable<std::array<T, N>>
    {
    };

    template <class T>
    struct TypeTable<std::set<T>>
    {
        using Set = std::set<T>;
        static constexpr SetOperations Operations{
            [](const void* value, void* context, void (*visit)(void*, const void*))
            {
                for (const auto& item : *static_cast<const Set*>(value))
                    visit(context, &item);
            },
            [](void* value) { static_cast<Set*>(value)->clear(); },
            [](void* value, void* context, bool (*fill)(void*, void*))
            {
                T item{};
                const bool filled = fill(context, &item);
                if (filled)
                    static_cast<Set*>(value)->insert(std::move(item));
                return filled;
            }};
        static constexpr Type Value{.Kind = EKind::Set, .Item = &TypeOf<T>(), .Operations = &Operations};
    };

    template <class K, class V>
    struct TypeTable<OrderedMap<K, V>>
    {
        using Map = OrderedMap<K, V>;
        static constexpr MapOperations Operations{
            [](const void* value) { return static_cast<const Map*>(value)->size(); },
            [](const void* value, size_t index) -> const void*
            { return &(static_cast<const Map*>(value)->begin() + static_cast<ptrdiff_t>(index))->first; },
            [](void* value, size_t index) -> void*
            { return &(static_cast<Map*>(value)->begin() + static_cast<ptrdiff_t>(index))->second; },
            [](void* value) { static_cast<Map*>(value)->clear(); }, [](void* value, const void* key) -> void*
            { return &(*static_cast<Map*>(value))[*static_cast<const K*>(key)]; }};
        static constexpr Type Value{
            .Kind = EKind::Map, .Key = &TypeOf<K>(), .Item = &TypeOf<V>(), .Operations = &Operations};
    };
}
