#pragma once

#include <optional>
#include <string>

#include <fmt/format.h>

#include "base/OrderedMap.h"
#include "common/texts/ReadOnce.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

// Texts by a key, read when they are first asked for. Each pair of types has one cache, whatever the path.
namespace Trelvane::Common::TextLocalExt
{
    // All keys lie in one table. `parse` makes an OrderedMap<T, TText> of its text.
    template <class T, class TText>
    class CacheSingle
    {
    public:
        // The empty value for a key that the table lacks. A table that is missing is looked for again next time.
        template <class Parse>
        static TText LoadInfoText(const std::string& table, const T& key, Parse parse)
        {
            if ((*Cache).empty())
            {
                const auto text = LoadLocalText(table);
                if (!text)
                {
                    CLog::Error("CacheLoad: no file " + table);
                    return {};
                }
                Cache.Set(parse(*text));
            }
            const auto* found = (*Cache).TryGet(key);
            CLOG(Assert, found != nullptr,
                 []
                 {
                     return fmt::format("CacheLoad: {0}=>{1} == null", StringExtensions::ShortTypeName<T>(),
                                        StringExtensions::ShortTypeName<TText>());
                 });
            return found ? *found : TText{};
        }

    private:
        static inline ReadOnce<OrderedMap<T, TText>> Cache{[] { return OrderedMap<T, TText>(); }};
    };

    // Each key has a file of its own in one folder. `parse` makes a TText of its text, and also of none.
    template <class T, class TText>
    class CacheAll
    {
    public:
        template <class Parse>
        static TText LoadInfoText(const std::string& folder, const T& key, Parse parse)
        {
            if (const auto* known = (*Cache).TryGet(key))
                return *known;
            const auto text = LoadLocalText(folder + StringExtensions::ObjToString(key));
            CLOG(Assert, text.has_value(),
                 [&]
                 {
                     return fmt::format("Cache Load<{0}=>{1}>({2}) == null", StringExtensions::ShortTypeName<T>(),
                                        StringExtensions::ShortTypeName<TText>(), folder);
                 });
            return (*Cache)[key] = parse(text);
        }

    private:
        static inline ReadOnce<OrderedMap<T, TText>> Cache{[] { return OrderedMap<T, TText>(); }};
    };
}
