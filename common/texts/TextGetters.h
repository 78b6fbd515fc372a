#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "base/Enum.h"
#include "base/Result.h"

namespace Trelvane::Common
{
    // An operation that answers a text for any member of one enumeration.
    struct TextGetter
    {
        std::string_view Name;
        const EnumNames& Members;
        std::optional<std::string> (*Get)(int64_t member); // an empty text is one too
    };
}

namespace Trelvane::Common::TextLocalExt
{
    // Those that must know every member. Not among them are lines that vary, the stories of heroes, the tutorial's
    // locations, inner stats, and what concerns abilities, help, timers and buffs.
    std::span<const TextGetter> Getters();
}

namespace Trelvane::Common::EnumsExtensions
{
    // Asks each getter for the members that a player gets to see, by their numbers, and hands on the answers. Ends
    // at the first that has no text.
    using OnText = std::function<void(const TextGetter& getter, int64_t member, const std::string& text)>;
    std::optional<Failure> ForAllEnumsGettersIn(std::span<const TextGetter> getters, const OnText& onGet);
}
