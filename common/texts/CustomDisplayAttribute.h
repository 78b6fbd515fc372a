#pragma once

#include <string>

namespace Trelvane::Common
{
    // The name under which developers' views show a member of an enumeration. They stand in a list beside it:
    //     template <>
    //     inline constexpr CustomDisplayAttribute<ELantern> DisplayNames<ELantern>[] = {{ELantern::Out, "Burnt out"}};
    template <class E>
    struct CustomDisplayAttribute
    {
        E Member{};
        const char* DisplayName = "";
    };

    template <class E>
    inline constexpr CustomDisplayAttribute<E> DisplayNames[] = {{}};
}

namespace Trelvane::Common::EnumsExtensions
{
    // Empty for a member without a display name.
    template <class E>
    std::string GetAttributeDescription(E value)
    {
        for (const auto& attribute : DisplayNames<E>)
            if (attribute.Member == value)
                return attribute.DisplayName;
        return "";
    }
}
