#pragma once

#include <map>

namespace Trelvane::Client
{
    // A map by two keys. The first one alone gives the map of all that have it, empty ones too.
    template <class T1, class T2, class T3>
    class MultiKeyDictionary
    {
    public:
        std::map<T2, T3>& operator[](const T1& key) { return all_[key]; }

        bool ContainsKey(const T1& key1, const T2& key2) const
        {
            const auto found = all_.find(key1);
            return found != all_.end() && found->second.contains(key2);
        }

    private:
        std::map<T1, std::map<T2, T3>> all_;
    };
}
