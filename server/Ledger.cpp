/*
 * Meters what a player may claim, and remembers which raised buildings and one-time rewards are
 * settled, by changing the ledger's own lists and counters.
 */
#include "server/Ledger.h"

#include <algorithm>

#include "base/Records.h"
#include "common/player/shop/Lot.h"

namespace Trelvane::Server
{
    RECORDS(Allowance, ApostateCamp, CraftCredit, BattleCredit, Ledger)

    int Allowance::Take(int wanted, Bounds bounds, int now)
    {
        const double store = bounds.InStore, passed = std::max(0.0, static_cast<double>(now) - At);
        // A new store size keeps the used share: 5 of 10 becomes 10 of 20.
        if (Store > 0)
            Used *= store / Store;
        // Time forgives use evenly: with 20 in store and a refill of 1200 seconds, 60 seconds take
        // 1 off. A clock that went back forgives nothing.
        Used = std::clamp(Used - passed * store / bounds.RefillsIn, 0.0, store);
        At = now;
        Store = bounds.InStore;
        const int paid = std::clamp(wanted, 0, static_cast<int>(store - Used));
        Used += paid;
        return paid;
    }

    void Ledger::TakeDown(int place)
    {
        if (std::erase(Raised, place) > 0)
            Carried.push_back(place);
    }

    void Ledger::PutDown(int from, int to)
    {
        if (std::erase(Carried, from) > 0)
            Raise(to);
    }

    bool Ledger::HasOldMarks() const
    {
        return std::ranges::any_of(Raised, [](int place) { return place < 0; });
    }

    // The place of one that was taken down had its bits turned over.
    void Ledger::SortOldMarks()
    {
        // Place 5 was kept as -6, and place 0 as -1, so every negative entry is a carried one.
        for (const int place : Raised)
            if (place < 0)
                Carried.push_back(~place);
        std::erase_if(Raised, [](int place) { return place < 0; });
    }

    bool Ledger::HasPaid(const std::string& what) const
    {
        return std::ranges::find(PaidOnce, what) != PaidOnce.end();
    }

    bool Ledger::PaysFirstTime(const std::string& what)
    {
        if (HasPaid(what))
            return false;
        PaidOnce.push_back(what);
        return true;
    }
}
