#pragma once

#include <algorithm>
#include <limits>
#include <optional>
#include <string>

#include <fmt/format.h>

#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

// Searches, counts and small edits of lists and maps. Maps are OrderedMap or those of the standard library.
namespace Trelvane::Common::CollectionsExtensions
{
    // Adds to the value of a key; a missing key starts at 0. Answers the new value.
    template <class Map, class Key>
    auto AddCount(Map& map, const Key& key, typename Map::mapped_type add = 1)
    {
        return map[key] += add;
    }

    template <class List, class Test>
    bool Exists(const List& list, Test test)
    {
        return std::ranges::any_of(list, test);
    }

    // A copy of the first element that passes the test; the empty value when none does.
    template <class List, class Test>
    typename List::value_type Find(const List& list, Test test)
    {
        const auto found = std::ranges::find_if(list, test);
        return found == list.end() ? typename List::value_type{} : *found;
    }

    // The first element that passes the test; when none does, a new one at the end.
    template <class List, class Test, class Make>
    auto& GetAdd(List& list, Test find, Make getDefolt)
    {
        const auto found = std::ranges::find_if(list, find);
        return found == list.end() ? list.emplace_back(getDefolt()) : *found;
    }

    template <class Map, class Key, class Make>
    auto& GetAddValue(Map& map, const Key& key, Make getDefolt)
    {
        if (!map.contains(key))
            map[key] = getDefolt();
        return map[key];
    }

    // A copy of the element with the smallest parameter, the first of equals; the empty value of an empty list.
    template <class List, class Get>
    typename List::value_type GetMin(const List& list, Get getParametr)
    {
        typename List::value_type best{};
        float smallest = std::numeric_limits<float>::max();
        for (const auto& item : list)
            if (const float value = getParametr(item); value < smallest)
            {
                smallest = value;
                best = item;
            }
        return best;
    }

    // The place of the element with the largest parameter, the first of equals; 0 for an empty list.
    template <class List, class Get>
    int IndexOfMax(const List& list, Get getParametr)
    {
        int best = 0, index = 0;
        float largest = std::numeric_limits<float>::lowest();
        for (const auto& item : list)
        {
            if (const float value = getParametr(item); value > largest)
            {
                largest = value;
                best = index;
            }
            ++index;
        }
        return best;
    }

    template <class List, class Get>
    int MaxOrDefault(const List& list, Get getParametr, int defolt = 0)
    {
        std::optional<int> largest;
        for (const auto& item : list)
        {
            const int value = getParametr(item);
            largest = std::max(largest.value_or(value), value);
        }
        return largest.value_or(defolt);
    }

    // A copy without the element at an index inside the list.
    template <class List>
    List RemoveAt(List list, int index)
    {
        list.erase(std::next(list.begin(), index));
        return list;
    }

    // Puts the new element in place of the first one that passes the test; false when none does.
    template <class List, class Test>
    bool Replace(List& list, Test find, typename List::value_type neu)
    {
        const auto found = std::ranges::find_if(list, find);
        if (found == list.end())
            return false;
        *found = std::move(neu);
        return true;
    }

    // The last n elements, or all when there are fewer.
    template <class List>
    List TakeLast(const List& list, int n)
    {
        const auto count = std::min(static_cast<int>(list.size()), n);
        return List(std::prev(list.end(), count), list.end());
    }

    // Fills a map from a list. The first of several elements with one key stays; the others are reported.
    template <class Map, class List, class GetKey, class GetValue>
    Map ToDictionaryLog(const List& list, GetKey keySelector, GetValue elementSelector)
    {
        Map map;
        for (const auto& item : list)
        {
            const auto key = keySelector(item);
            if (map.contains(key))
                CLog::Error("ToDictionaryLog: " + StringExtensions::ObjToString(key) + " the key is there already");
            else
                map[key] = elementSelector(item);
        }
        return map;
    }

    // The value of a key, or the empty value.
    template <class Map, class Key>
    const typename Map::mapped_type& TryGetValueOrDefault(const Map& map, const Key& key)
    {
        static const typename Map::mapped_type none{};
        if constexpr (requires { map.TryGet(key); })
        {
            const auto* value = map.TryGet(key);
            return value ? *value : none;
        }
        else
        {
            const auto found = map.find(key);
            return found == map.end() ? none : found->second;
        }
    }

    // The value of a key, or nullptr; a missing key is reported together with the first keys that the map has.
    template <class Map, class Key>
    const typename Map::mapped_type* TryGetLog(const Map& map, const Key& key)
    {
        if (map.contains(key))
            return &TryGetValueOrDefault(map, key);
        if (CLog::OnWarning.IsEmpty())
            return nullptr;

        std::string keys;
        int listed = 0;
        for (const auto& [known, value] : map)
        {
            if (listed++ == 5)
                break;
            keys += (keys.empty() ? "" : ", ") + StringExtensions::ObjToString(known);
        }
        CLog::ActualInfo(fmt::format("TryGetValueOrDefault {0}-{1}: {2} not found in {3} - [{4}...]",
                                     StringExtensions::ShortTypeName<typename Map::key_type>(),
                                     StringExtensions::ShortTypeName<typename Map::mapped_type>(),
                                     StringExtensions::ObjToString(key), map.size(), keys));
        return nullptr;
    }

    // The same with the empty value for a missing key.
    template <class Map, class Key>
    const typename Map::mapped_type& TryGetValueOrDefaultLog(const Map& map, const Key& key)
    {
        TryGetLog(map, key);
        return TryGetValueOrDefault(map, key);
    }
}
