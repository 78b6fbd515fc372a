/*
 * Gives each distinct text a number, its index in Texts, so that names compare as integers. Both
 * methods take the lock; nothing is removed, so a returned text stays valid after it is released.
 */
#include "platform/animation/AnimatorName.h"

#include <deque>
#include <map>
#include <mutex>

namespace Trelvane::Platform
{
    namespace
    {
        // Plans are read on any thread.
        struct KnownNames
        {
            std::mutex Lock;
            std::deque<std::string> Texts; // their places stay
            std::map<std::string_view, int> Ids;
        };

        KnownNames& Known()
        {
            static KnownNames known;
            return known;
        }
    }

    AnimatorName::AnimatorName(std::string_view text)
    {
        auto& known = Known();
        const std::lock_guard guard(known.Lock);
        const auto found = known.Ids.find(text);
        if (found != known.Ids.end())
        {
            id_ = found->second;
            return;
        }
        id_ = static_cast<int>(known.Texts.size());
        // The key is a view into the stored string, which a deque does not move when it grows.
        known.Ids.emplace(known.Texts.emplace_back(text), id_);
    }

    const std::string& AnimatorName::Text() const
    {
        auto& known = Known();
        const std::lock_guard guard(known.Lock);
        return known.Texts[static_cast<size_t>(id_)];
    }
}
