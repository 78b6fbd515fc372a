#pragma once

#include <cstddef>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "base/Fields.h"
#include "base/Types.h"

// Makes records known at run time under their full names. Once for each record, in a .cpp:
//     RECORDS(Player, PlayerAccount, PlayerCurrencies)
#define RECORDS(...) RECORDS_(__COUNTER__, __VA_ARGS__)
#define RECORDS_(Number, ...) RECORDS__(Number, __VA_ARGS__)
#define RECORDS__(Number, ...) static const ::Trelvane::RecordEntries<__VA_ARGS__> recordEntries##Number;

namespace Trelvane
{
    struct Field
    {
        std::string_view Name;
        const Trelvane::Type* Type;
        ptrdiff_t Offset;

        void* In(void* object) const { return static_cast<std::byte*>(object) + Offset; }
        const void* In(const void* object) const { return static_cast<const std::byte*>(object) + Offset; }
    };

    // Takes down the fields of one record.
    class FieldCollector
    {
    public:
        explicit FieldCollector(const void* object, std::vector<Field>& fields) : object_(object), fields_(fields) {}

        template <class... Fields>
        void operator()(const char* names, Fields&... fields)
        {
            const void* addresses[] = {std::addressof(fields)..., nullptr};
            const Type* types[] = {&TypeOf<Fields>()..., nullptr};
            Add(names, addresses, types);
        }

    private:
        void Add(std::string_view names, const void* const* addresses, const Type* const* types);

        const void* object_;
        std::vector<Field>& fields_;
    };

    // The run-time description of one record class.
    class Record
    {
    public:
        struct Description
        {
            Type* Declared; // the table entry of the class
            const std::type_info* Class;
            uint32_t Size;
            const Type* Base; // the class whose fields come first, if any
            ptrdiff_t BaseOffset;
            void (*CollectOwn)(std::vector<Field>&);
            std::shared_ptr<void> (*Create)();  // nullptr for an abstract class
            std::string (*ToText)(const void*); // nullptr for a class without a ToString of its own
        };

        static constexpr size_t MostFields = 256;

        explicit Record(const Description& description);
        Record(const Record&) = delete;

        // "Trelvane.Common.Player", and its last part alone.
        const std::string& Name() const { return name_; }
        std::string_view ShortName() const;
        const Trelvane::Type& Type() const { return *description_.Declared; }

        // The base's fields first, then its own, in the order of declaration.
        std::span<const Field> Fields() const;
        const Field* Find(std::string_view name) const;

        bool IsAbstract() const { return description_.Create == nullptr; }
        std::shared_ptr<void> Create() const { return description_.Create(); }

        // What an object of this class says of itself; else the name of the class.
        std::string TextOf(const void* object) const;

        // Where the part of a base class lies in an object of this one; nothing for a stranger.
        std::optional<ptrdiff_t> OffsetOf(const Record& base) const;

        static const Record* Find(const std::type_info& type);
        static const Record* FindByName(std::string_view name);
        static std::vector<const Record*> All(); // by name

    private:
        Description description_;
        std::string name_;
        mutable std::once_flag collected_;
        mutable std::vector<Field> fields_;
    };

    template <class T>
    __attribute__((no_sanitize("vptr"))) void CollectFields(std::vector<Field>& fields)
    {
        // Only the places of the members are asked for: nothing is read, so nothing needs to be built here.
        alignas(T) std::byte place[sizeof(T)];
        auto& object = reinterpret_cast<T&>(place);
        FieldCollector collector(&object, fields);
        object.VisitFields(collector);
    }

    template <class T>
    struct RecordEntry
    {
        static Record::Description Describe()
        {
            Record::Description description{&TypeTable<T>::Value, &typeid(T), sizeof(T), nullptr, 0,
                                            &CollectFields<T>,    nullptr,    nullptr};
            if constexpr (!std::is_abstract_v<T>)
                description.Create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
            if constexpr (requires(const T& object) { std::string(object.ToString()); })
                description.ToText = [](const void* object) -> std::string
                { return static_cast<const T*>(object)->ToString(); };
            if constexpr (!std::is_void_v<typename T::FieldsBase>)
            {
                using Base = typename T::FieldsBase;
                static_assert(std::is_base_of_v<Base, T>, "the first name in FIELDS_AFTER is the base record");
                alignas(T) static std::byte place[sizeof(T)];
                auto* whole = reinterpret_cast<T*>(place);
                description.Base = &TypeOf<Base>();
                description.BaseOffset = reinterpret_cast<std::byte*>(static_cast<Base*>(whole)) - place;
            }
            // A base class may keep its own account of the records derived from it.
            if constexpr (requires { T::template Announce<T>(); })
                T::template Announce<T>();
            return description;
        }

        Record Entry{Describe()};
    };

    template <class... T>
    struct RecordEntries : RecordEntry<T>...
    {
    };
}
