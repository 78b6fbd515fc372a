/*
 * Keeps one list of reset functions, each with its scope, and runs those that end with a given
 * scope.
 */
#include "client/core/Statics.h"

#include <utility>
#include <vector>

namespace Trelvane::Client
{
    namespace
    {
        auto& Resets()
        {
            static std::vector<std::pair<Statics::EScope, std::function<void()>>> resets;
            return resets;
        }
    }

    void Statics::Add(EScope scope, std::function<void()> reset)
    {
        Resets().emplace_back(scope, std::move(reset));
    }

    void Statics::Reset(EScope scope)
    {
        // Player also resets Map entries, but not Run ones.
        for (const auto& [own, reset] : Resets())
            if (own <= scope)
                reset();
    }
}
