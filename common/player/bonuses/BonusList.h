#pragma once

#include <span>
#include <vector>

#include "common/player/bonuses/PlayerBonus.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    struct BonusCostUnlock;

    // A list of held bonuses, one record a kind. Pointers and references into it hold until something is added.
    struct BonusList
    {
        std::vector<PlayerBonus> Bonuses;

        FIELDS(Bonuses)

        PlayerBonus* GetBonus(EBonus bonus);
        const PlayerBonus* GetBonus(EBonus bonus) const { return const_cast<BonusList*>(this)->GetBonus(bonus); }
        int Count(EBonus bonus) const;

        PlayerBonus& Add(EBonus bonus, int count);
        void AddNoMore(EBonus bonus, int count); // tops up to count

        // Pays when there is enough; otherwise nothing changes.
        bool TryBuyByBonus(EBonus bonus, int sum);
        bool TryBuyByBonus(const BonusCostUnlock& cost);
        bool CanBuyByBonus(const BonusCostUnlock& cost) const;

        void Remove0();

        // The kinds that rewards are drawn from. The order of DayBonuses counts: a new day draws from its start.
        static std::span<const EBonus> DayBonuses();
        static std::span<const EBonus> DaylikBonuses();
        static std::span<const EBonus> UniBonuses();
        static std::span<const EBonus> Fials();
        static std::span<const EBonus> PackBonusesTaer1();
        static std::span<const EBonus> PackBonusesTaer2();
        static std::span<const EBonus> PackBonusesTaer3();
        static std::span<const EBonus> Any(); // the three tiers together

        // A random pack bonus. The arguments are the chances of the first two tiers in percent.
        static EBonus GetBonus(int taer1, int taer2);

        // The same, in a quantity that is worth between minCost and maxCost, but at least one.
        static AnyItem GetBonusItem(int taer1, int taer2, int minCost, int maxCost);
    };
}
