/*
 * Writes a set of bits as text, taking members from the largest value down until none fits.
 */
#include "base/Flags.h"

#include <algorithm>

namespace Trelvane
{
    std::string FlagsText(const EnumNames& names, uint64_t bits)
    {
        const auto whole = names.Find(static_cast<int64_t>(bits));
        if (!whole.empty() || bits == 0)
            return names.Text(static_cast<int64_t>(bits));

        // The largest unions first, so that their parts are not named beside them.
        auto members = names.Members();
        std::ranges::stable_sort(members, std::greater(),
                                 [](const auto& member) { return static_cast<uint64_t>(member.Value); });
        std::string text;
        auto left = bits;
        for (const auto& member : members)
        {
            const auto value = static_cast<uint64_t>(member.Value);
            if (value == 0 || (left & value) != value)
                continue;
            left &= ~value;
            // Put in front, so the names read from the smallest value up although the largest is
            // found first.
            text = std::string(member.Name) + (text.empty() ? "" : ", ") + text;
        }
        // A bit that no member covers turns the whole set into digits.
        return left == 0 ? text : names.Text(static_cast<int64_t>(bits));
    }
}
