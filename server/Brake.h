#pragma once

#include <algorithm>
#include <map>

#include "server/Ledger.h"
#include "server/Uptime.h"

namespace Trelvane::Server
{
    // Bounds what each of many may do in a while, as an address or a player. It lasts as long as the server runs.
    template <class Who>
    class Brake
    {
    public:
        explicit Brake(Allowance::Bounds bounds) : bounds_(bounds) {}

        // Whether he may, and has now.
        bool Take(const Who& who)
        {
            ForgetRested();
            return used_[who].Take(1, bounds_, Uptime::Now()) == 1;
        }

        bool Holds(const Who& who) const
        {
            const auto used = used_.find(who);
            return used != used_.end() && Allowance(used->second).Take(1, bounds_, Uptime::Now()) == 0;
        }

    private:
        void ForgetRested()
        {
            if (used_.size() < most_)
                return;
            std::erase_if(used_, [&, now = Uptime::Now()](const auto& entry)
                          { return entry.second.At + bounds_.RefillsIn <= now; });
            most_ = std::max<size_t>(1000, 2 * used_.size());
        }

        Allowance::Bounds bounds_;
        std::map<Who, Allowance> used_;
        size_t most_ = 1000;
    };
}
