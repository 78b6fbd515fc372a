#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>

#include "base/Enum.h"
#include "base/Random.h"
#include "base/Rounding.h"

// Rounding, ranges, reading of numbers and names that never fails, and random picks.
namespace Trelvane::Common::MathExtensions
{
    extern Random Rnd; // of the random picks

    // An exact half goes away from zero.
    inline int Round(float arg)
    {
        return ToIntTruncated(arg > 0 ? arg + 0.5f : arg - 0.5f);
    }
    float Round(float arg, int decil);

    inline int CeilToInt(double f)
    {
        return ToIntUp(f);
    }

    template <class T>
    constexpr T Clamp(T x, std::type_identity_t<T> min, std::type_identity_t<T> max)
    {
        return x <= min ? min : x >= max ? max : x;
    }

    template <class T>
    constexpr T Abs(T i)
    {
        return i < 0 ? -i : i;
    }

    constexpr float Kvadrat(float x)
    {
        return x * x;
    }

    template <class T>
    constexpr bool IsBetween(T x, std::type_identity_t<T> min, std::type_identity_t<T> max)
    {
        return min <= x && x <= max;
    }

    template <class T>
    constexpr bool IsInRadius(T x, std::type_identity_t<T> y, std::type_identity_t<T> radius)
    {
        return y - radius <= x && x <= y + radius;
    }

    constexpr bool FloatEquals(float x, float y)
    {
        return x - 0.1f < y && y < x + 0.1f;
    }

    double CompoundInterest(double percentage, int n); // (1 + percentage) to the power n
    inline double CompoundInterest(double x, double percentage, int n)
    {
        return x * CompoundInterest(percentage, n);
    }
    int CompoundInterest(int x, double percentage, int n); // an exact half goes to the even neighbour

    // What does not read as a number gives the default.
    int TryParseToInt(std::string_view source, int def);
    float TryParseToFloat(std::string_view source, float def); // "-2.5e1"; the point is a point everywhere

    // The value of a member name, of several joined by commas, or of a number; nothing when it is none of these.
    std::optional<int64_t> ParseMember(const EnumNames& names, std::string_view source, bool ignoreCase);

    // The same as a member; the zero value when it does not read.
    template <class T>
    T TryParseToEnum(std::string_view source, bool ignoreCase = false)
    {
        return static_cast<T>(ParseMember(NamesOf(T{}), source, ignoreCase).value_or(0));
    }

    // A random element of a list that is not empty.
    template <class List>
    auto& RandomS(List& list)
    {
        return *std::next(list.begin(), Rnd.Next(static_cast<int>(list.size())));
    }

    // One of the first `max` elements.
    template <class List>
    auto& RandomS(List& list, int max)
    {
        return *std::next(list.begin(), Rnd.Next(std::min(static_cast<int>(list.size()), max)));
    }

    // An element from `min` to `max` - 1, the last one where the list ends before.
    template <class List>
    auto& RandomS(List& list, int min, int max)
    {
        return *std::next(list.begin(), std::min(Rnd.Next(min, max), static_cast<int>(list.size()) - 1));
    }

    // A copy of a random element; the empty value when the list has none.
    template <class List>
    typename List::value_type RandomOrDeafultS(const List& list)
    {
        return list.empty() ? typename List::value_type{} : RandomS(list);
    }

    // Takes a random element out of a list that is not empty.
    template <class List>
    typename List::value_type PeekRandom(List& list)
    {
        const auto at = std::next(list.begin(), Rnd.Next(static_cast<int>(list.size())));
        auto item = std::move(*at);
        list.erase(at);
        return item;
    }
}
