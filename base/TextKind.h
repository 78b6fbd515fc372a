#pragma once

#include "base/Types.h"

namespace Trelvane
{
    // A kind of value that a person writes in one piece, as text.
    class TextKind : public OtherKind
    {
    public:
        // False, and nothing changed, when the text does not say such a value.
        virtual bool Parse(std::string_view text, void* value) const = 0;

    protected:
        ~TextKind() = default;
    };

    // The table of a type with a static function Parse that gives an optional value.
    template <class T>
    struct TextTable
    {
        struct Operations final : TextKind
        {
            void Copy(const void* from, void* to) const override
            {
                *static_cast<T*>(to) = *static_cast<const T*>(from);
            }
            void Reset(void* value) const override { *static_cast<T*>(value) = T{}; }
            bool IsZero(const void* value) const override { return *static_cast<const T*>(value) == T{}; }
            bool Parse(std::string_view text, void* value) const override
            {
                const auto parsed = T::Parse(text);
                if (parsed)
                    *static_cast<T*>(value) = *parsed;
                return parsed.has_value();
            }
        };
        static constexpr Operations Kind{};
        static constexpr Type Value{.Kind = EKind::Other, .Operations = static_cast<const OtherKind*>(&Kind)};
    };
}
