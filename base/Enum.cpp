/*
 * Rebuilds an enumeration's names and values at run time from the text of its declaration. The
 * constructor splits that text at the commas, numbers the members as the language does and builds
 * two sorted index lists, which the lookups by value and by name then search by halving. Names are
 * views into the declaration text, so it must outlive the object.
 */
#include "base/Enum.h"

#include <algorithm>
#include <charconv>
#include <numeric>
#include <stdexcept>

namespace Trelvane
{
    namespace
    {
        std::string_view Trimmed(std::string_view text)
        {
            const auto first = text.find_first_not_of(" \t\n");
            if (first == std::string_view::npos)
                return {};
            return text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
        }

        // A name that the language reserves is declared with an underscore behind it.
        std::string_view MemberName(std::string_view declared)
        {
            declared = Trimmed(declared);
            // Takes off one underscore at most; an empty view ends with none, so the length can't
            // fall below 0.
            return declared.substr(0, declared.size() - declared.ends_with('_'));
        }

        std::optional<int64_t> ParseNumber(std::string_view text)
        {
            const bool negative = text.starts_with('-');
            if (negative)
                text.remove_prefix(1);
            const bool hexadecimal = text.starts_with("0x") || text.starts_with("0X");
            if (hexadecimal)
                text.remove_prefix(2);

            // Unsigned, so that all 64 bits fit: 0xFFFFFFFFFFFFFFFF comes out as -1. For this type
            // from_chars takes neither a minus nor "0x", hence the prefixes removed above.
            uint64_t number = 0;
            const auto end = text.data() + text.size();
            const auto parsed = std::from_chars(text.data(), end, number, hexadecimal ? 16 : 10);
            if (parsed.ec != std::errc() || parsed.ptr != end)
                return std::nullopt;
            return static_cast<int64_t>(negative ? 0 - number : number);
        }
    }

    EnumNames::EnumNames(const char* type, const char* declaration) : type_(type)
    {
        // The value of the next member without '=': "None = -1, Gold, Crystals" gives -1, 0 and 1.
        int64_t next = 0;
        std::string_view rest = declaration;
        while (!rest.empty())
        {
            const auto comma = rest.find(',');
            const auto item = Trimmed(rest.substr(0, comma));
            rest = comma == std::string_view::npos ? std::string_view() : rest.substr(comma + 1);
            if (item.empty())
                continue; // a comma after the last member

            const auto equals = item.find('=');
            if (equals != std::string_view::npos)
            {
                const auto text = Trimmed(item.substr(equals + 1));
                auto value = ParseNumber(text);
                // Only members already read are known here, and their names have lost the
                // underscore, so the text must lose it too.
                for (const auto& earlier : members_)
                    if (earlier.Name == MemberName(text))
                        value = earlier.Value;
                if (!value)
                    throw std::logic_error(std::string(type_) + ": '" + std::string(item) +
                                           "' has neither a number nor an earlier member as its value");
                next = *value;
            }
            members_.push_back({MemberName(item.substr(0, equals)), next++});
        }

        byValue_.resize(members_.size());
        std::iota(byValue_.begin(), byValue_.end(), 0u);
        byName_ = byValue_;
        // Stable, so that members with equal values keep their declared order and Find meets the
        // first of them.
        std::ranges::stable_sort(byValue_, {}, [this](uint32_t i) { return members_[i].Value; });
        std::ranges::stable_sort(byName_, {}, [this](uint32_t i) { return members_[i].Name; });
    }

    std::string_view EnumNames::Find(int64_t value) const
    {
        const auto found =
            std::ranges::lower_bound(byValue_, value, {}, [this](uint32_t i) { return members_[i].Value; });
        // The search yields the first value not below the one asked for, which may be a different
        // one or the end.
        if (found == byValue_.end() || members_[*found].Value != value)
            return {};
        return members_[*found].Name;
    }

    std::string EnumNames::Text(int64_t value) const
    {
        const auto name = Find(value);
        return name.empty() ? std::to_string(value) : std::string(name);
    }

    std::optional<int64_t> EnumNames::Parse(std::string_view text) const
    {
        const auto found = std::ranges::lower_bound(byName_, text, {}, [this](uint32_t i) { return members_[i].Name; });
        if (found != byName_.end() && members_[*found].Name == text)
            return members_[*found].Value;
        // A number passes here whether or not a member has it; ParseEnum only checks that it fits
        // the underlying type.
        return ParseNumber(text);
    }
}
