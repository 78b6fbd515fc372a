#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <fmt/format.h>

#include "base/Guid.h"
#include "base/Random.h"
#include "common/util/CLog.h"
#include "common/util/Count.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    struct DamageBonus;
}

// The shared random source, and the short notations in which tables write lists.
namespace Trelvane::Common::Util
{
    extern Random Rnd;

    inline int Rand(int min, int max)
    {
        return Rnd.Next(min, max);
    } // never max
    inline int Rand(int max)
    {
        return Rnd.Next(max);
    }
    inline double Rand()
    {
        return Rnd.NextDouble();
    }
    inline int Rand100()
    {
        return Rand(100);
    }
    inline bool Rand2()
    {
        return Rand() > 0.5;
    }
    inline int GetProk()
    {
        return Rand(79, 101);
    } // the sharpening of new equipment, in percent

    template <class List>
    void Shuffle(List& list)
    {
        for (auto n = static_cast<int>(list.size()); n > 1; --n)
            std::swap(list[static_cast<size_t>(Rand(n))], list[static_cast<size_t>(n - 1)]);
    }

    inline std::string GetGuid()
    {
        return NewGuid();
    }

    // The list, filled up with empty values to at least that length.
    template <class List>
    List AppendArray(List list, int newLength)
    {
        if (static_cast<int>(list.size()) < newLength)
            list.resize(static_cast<size_t>(newLength));
        return list;
    }

    // Scales the value of an attribute; a whole one loses its fraction.
    template <class Atribute>
    void Mul(Atribute& x, double y)
    {
        if constexpr (std::is_integral_v<decltype(x.V)>)
            x.V = ToIntTruncated(x.V * y);
        else
            x.V = static_cast<float>(x.V * y);
    }

    // A parameter of a link, "https://play/?ReferalCode=7", as it is written there.
    std::optional<std::string> GetParam(std::string_view link, std::string_view par);

    // "ZBox:5" or "ZBox", which is one. An unknown name gives the zero member and is reported.
    template <class T>
    Count<T> ParseCount(std::string_view s)
    {
        const auto parts = StringExtensions::SplitList(s, ':');
        const auto id = MathExtensions::TryParseToEnum<T>(parts[0], true);
        CLOG(Assert, id != T{}, [&]
             { return fmt::format("ParseCount failed for: {0}.{1} - not valid enum name", NamesOf(id).Type(), s); });
        return {id, parts.size() < 2 ? 1 : MathExtensions::TryParseToInt(parts[1], 0)};
    }

    // "ZBox:5, ZPlate:15,ZTrap"
    template <class T>
    std::vector<Count<T>> ParseCounts(std::string_view s)
    {
        std::vector<Count<T>> counts;
        if (!s.empty())
            for (const auto& item : StringExtensions::SplitList(s, ','))
                counts.push_back(ParseCount<T>(item));
        return counts;
    }

    // Enters a changed friend into a list: replaces the one with the same id, appends a new one, or removes him.
    template <class Friend>
    void Change(std::vector<Ref<Friend>>& list, const Ref<Friend>& f)
    {
        if (!f)
            return CLog::Error(fmt::format("Change: {0}==null", StringExtensions::ShortTypeName<Friend>()));
        using State = decltype(f->State);
        const auto isSame = [&](const Ref<Friend>& other) { return other->Id == f->Id; };
        if (f->State == State::None || f->State == State::Removed)
            std::erase_if(list, isSame);
        else if (const auto known = std::ranges::find_if(list, isSame); known != list.end())
            *known = f;
        else
            list.push_back(f);
        CLOG(Info, fmt::format("FriendList Change {0}/{1}/{2} ", f->Id, NameOf(f->State), list.size()));
    }

    // "Building:6/Mob:0.5". No list for an empty text.
    std::vector<DamageBonus> ParseDamageBonus(std::string_view s);
    std::string ToCsv(const std::vector<DamageBonus>& list); // for people: "Building:6/, Mob:0.5/"
}
