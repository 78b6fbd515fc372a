/*
 * Keeps counts of held bonuses and draws random ones for rewards. Adding, counting and paying go
 * through GetBonus, a linear search that gives null for a kind without a record. A payment can
 * leave a record at zero, and it stays until Remove0. The static draws pick a tier first and then
 * a kind in it, and GetBonusItem turns a cost range into a quantity through the price in
 * BonusData.
 */
#include "common/player/bonuses/BonusList.h"

#include <algorithm>
#include <array>

#include "base/Records.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(BonusList)

    PlayerBonus* BonusList::GetBonus(EBonus bonus)
    {
        const auto found = std::ranges::find(Bonuses, bonus, &PlayerBonus::Id);
        return found == Bonuses.end() ? nullptr : &*found;
    }

    int BonusList::Count(EBonus bonus) const
    {
        const auto* held = GetBonus(bonus);
        return held ? held->Count : 0;
    }

    PlayerBonus& BonusList::Add(EBonus bonus, int count)
    {
        auto* held = GetBonus(bonus);
        // A new record may reallocate the vector, so pointers taken earlier are no longer valid.
        if (!held)
            held = &Bonuses.emplace_back(bonus);
        held->Count += count;
        return *held;
    }

    void BonusList::AddNoMore(EBonus bonus, int count)
    {
        if (auto* held = GetBonus(bonus))
            held->Count = std::max(held->Count, count);
        else
            Bonuses.emplace_back(bonus, count);
    }

    bool BonusList::TryBuyByBonus(EBonus bonus, int sum)
    {
        auto* held = GetBonus(bonus);
        // A negative sum is refused because subtracting it would add to the count.
        if (!held || sum < 0 || held->Count < sum)
            return false;
        held->Count -= sum;
        return true;
    }

    bool BonusList::TryBuyByBonus(const BonusCostUnlock& cost)
    {
        auto* first = GetBonus(cost.Bonus1);
        auto* second = GetBonus(cost.Bonus2);
        if (!first || !second || first->Count < cost.Sum1 || second->Count < cost.Sum2)
            return false;
        // When both costs name one kind they share a record: with 5 held, sums of 3 and 3 pass the
        // separate checks but need 6. All checks come before the first subtraction, so a refusal
        // takes nothing.
        if (first == second && first->Count < cost.Sum1 + cost.Sum2)
            return false;
        first->Count -= cost.Sum1;
        second->Count -= cost.Sum2;
        return true;
    }

    bool BonusList::CanBuyByBonus(const BonusCostUnlock& cost) const
    {
        return Count(cost.Bonus1) >= cost.Sum1 && Count(cost.Bonus2) >= cost.Sum2;
    }

    // In force: they stay: an entry says that a building is unlocked.
    void BonusList::Remove0()
    {
        // Erases records with a Count of zero or less. This shifts later records, so pointers from
        // GetBonus go stale.
        std::erase_if(Bonuses, [](const PlayerBonus& held) { return held.Count < 1; });
    }

    std::span<const EBonus> BonusList::Any()
    {
        // Joined once, on the first call, so the returned span stays valid.
        static const auto kinds = []
        {
            std::vector<EBonus> all;
            for (const auto tier : {PackBonusesTaer1(), PackBonusesTaer2(), PackBonusesTaer3()})
                all.insert(all.end(), tier.begin(), tier.end());
            return all;
        }();
        return kinds;
    }

    EBonus BonusList::GetBonus(int taer1, int taer2)
    {
        const int drawn = Util::Rand100();
        // With taer1 60 and taer2 30, a draw of 59 takes the first tier, 60 to 89 the second, and
        // 90 or more the third.
        const auto tier = drawn < taer1           ? PackBonusesTaer1()
                          : drawn < taer1 + taer2 ? PackBonusesTaer2()
                                                  : PackBonusesTaer3();
        return MathExtensions::RandomS(tier);
    }

    AnyItem BonusList::GetBonusItem(int taer1, int taer2, int minCost, int maxCost)
    {
        const auto kind = GetBonus(taer1, taer2);
        const int price = BonusData::Type(kind).Summ;
        // At price 10 a draw of 57 gives 5, and a draw of 7 gives 0, which is raised to 1. A price
        // below 1 skips the division and gives one.
        return {kind, price < 1 ? 1 : std::max(1, Util::Rand(minCost, maxCost) / price)};
    }
}
