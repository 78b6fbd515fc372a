#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Declares an enumeration whose member names are data: they are printed, parsed, stored and sent.
//     ENUM(ECurrency, int, None = -1, Gold, Crystals)
// A value is a decimal or hexadecimal number or the name of an earlier member. A name that C++ reserves is declared
// with an underscore behind it, which is no part of the name.
#define ENUM(Name, Underlying, ...)                                    \
    enum class Name : Underlying                                       \
    {                                                                  \
        __VA_ARGS__                                                    \
    };                                                                 \
    inline const ::Trelvane::EnumNames& NamesOf(Name)                  \
    {                                                                  \
        static const ::Trelvane::EnumNames names{#Name, #__VA_ARGS__}; \
        return names;                                                  \
    }

namespace Trelvane
{
    // The members of one enumeration, in the order of their declaration.
    class EnumNames
    {
    public:
        struct Member
        {
            std::string_view Name;
            int64_t Value;
        };

        EnumNames(const char* type, const char* declaration);

        std::string_view Type() const { return type_; }
        const std::vector<Member>& Members() const { return members_; }

        // The name of a value; the first declared one where several share it, empty where none has it.
        std::string_view Find(int64_t value) const;

        // The name of a value, or its decimal digits.
        std::string Text(int64_t value) const;

        // What Text wrote. Letter case counts.
        std::optional<int64_t> Parse(std::string_view text) const;

    private:
        std::string_view type_;
        std::vector<Member> members_;
        std::vector<uint32_t> byValue_; // indices into members_
        std::vector<uint32_t> byName_;
    };

    template <class E>
    constexpr auto ToNumber(E value)
    {
        return static_cast<std::underlying_type_t<E>>(value);
    }

    // The member's name, or the decimal digits of a value that has none.
    template <class E>
    std::string NameOf(E value)
    {
        return NamesOf(value).Text(static_cast<int64_t>(value));
    }

    template <class E>
    bool IsMember(E value)
    {
        return !NamesOf(value).Find(static_cast<int64_t>(value)).empty();
    }

    // A member by its exact name; digits are taken too, as NameOf writes them.
    template <class E>
    std::optional<E> ParseEnum(std::string_view text)
    {
        const auto value = NamesOf(E{}).Parse(text);
        if (!value || *value != static_cast<int64_t>(static_cast<std::underlying_type_t<E>>(*value)))
            return std::nullopt;
        return static_cast<E>(*value);
    }

    // All members in the order of their declaration.
    template <class E>
    const std::vector<E>& ValuesOf()
    {
        static const std::vector<E> values = []
        {
            std::vector<E> all;
            for (const auto& member : NamesOf(E{}).Members())
                all.push_back(static_cast<E>(member.Value));
            return all;
        }();
        return values;
    }
}
