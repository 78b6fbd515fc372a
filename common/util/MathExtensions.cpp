/*
 * Rounds, compounds and turns text into numbers. The readers share ParseNumber, which reports
 * failure as an empty optional, so TryParseToInt and TryParseToFloat put in their default and
 * ParseMember goes on to names.
 */
#include "common/util/MathExtensions.h"

#include <charconv>
#include <cmath>

#include "base/RunSeed.h"

namespace Trelvane::Common::MathExtensions
{
    Random Rnd;

    namespace
    {
        // Must stay below Rnd: within one source file globals are initialised in order of
        // definition, and this initialiser uses Rnd.
        [[maybe_unused]] const bool isOfTheRun = RunSeed::Follow(Rnd);

        std::string_view Trimmed(std::string_view text)
        {
            constexpr auto white = " \t\n\v\f\r";
            text.remove_prefix(std::min(text.find_first_not_of(white), text.size()));
            // For text of blanks alone the search gives npos, and npos + 1 wraps to 0, so the
            // result is empty.
            return text.substr(0, text.find_last_not_of(white) + 1);
        }

        // The number that a text holds, with blanks around it and a sign, but with nothing else.
        template <class Number>
        std::optional<Number> ParseNumber(std::string_view source)
        {
            source = Trimmed(source);
            // from_chars accepts a minus but no plus, so one plus is dropped; "+-5" keeps its plus
            // and fails.
            if (source.starts_with('+') && !source.starts_with("+-"))
                source.remove_prefix(1);
            Number number{};
            const auto* end = source.data() + source.size();
            const auto [stop, error] = std::from_chars(source.data(), end, number);
            if (error != std::errc() || stop != end)
                return std::nullopt;
            return number;
        }

        bool IsSame(std::string_view a, std::string_view b, bool ignoreCase)
        {
            const auto lower = [](char letter) { return letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter; };
            return ignoreCase ? std::ranges::equal(a, b, {}, lower, lower) : a == b;
        }
    }

    float Round(float arg, int decil)
    {
        // A negative decil rounds left of the point: 1234 with -2 becomes 12.34, then 12, then
        // 1200.
        const double scale = std::pow(10.0, decil);
        return static_cast<float>(std::round(static_cast<double>(arg) * scale) / scale);
    }

    double CompoundInterest(double percentage, int n)
    {
        return std::pow(1 + percentage, n);
    }

    int CompoundInterest(int x, double percentage, int n)
    {
        return ToIntHalfEven(static_cast<double>(static_cast<float>(x)) * CompoundInterest(percentage, n));
    }

    int TryParseToInt(std::string_view source, int def)
    {
        return ParseNumber<int>(source).value_or(def);
    }

    float TryParseToFloat(std::string_view source, float def)
    {
        return ParseNumber<float>(source).value_or(def);
    }

    std::optional<int64_t> ParseMember(const EnumNames& names, std::string_view source, bool ignoreCase)
    {
        // A number is returned as it stands, even when no member has that value.
        if (const auto number = ParseNumber<int64_t>(source))
            return number;
        int64_t value = 0;
        // With <= an empty text, or the end after a trailing comma, is still looked up as an empty
        // name.
        for (size_t start = 0; start <= source.size();)
        {
            const auto end = std::min(source.find(',', start), source.size());
            const auto name = Trimmed(source.substr(start, end - start));
            const auto& members = names.Members();
            const auto found = std::ranges::find_if(members, [&](const auto& member)
                                                    { return IsSame(member.Name, name, ignoreCase); });
            if (found == members.end())
                return std::nullopt;
            // Joined names combine as flags: values 1 and 4 give 5.
            value |= found->Value;
            start = end + 1;
        }
        return value;
    }
}
