/*
 * Rolls a furnace's next rarity and gains from a table indexed by its rarity, and tells whether
 * the gains earn a lock. Rarity, luck and lock carry over between rolls.
 */
#include "client/craft/melting/Furnace.h"

#include <algorithm>
#include <span>

namespace Trelvane::Client
{
    namespace
    {
        using enum EStat;

        // Turns a chance of 30 into 45.
        constexpr float KeyFactor = 1.5f;

        // A rarer furnace draws from more of these.
        constexpr EStat ReciveRarityStat[] = {Durability, Anomality, Weight, Blue, Red, Yellow, Casin, Slot};

        // Kinds counts from the front of ReciveRarityStat. A regular furnace has one gain at most,
        // so its 99 is never reached.
        struct Row
        {
            int RarityChance[4]; // percent, of each in the next roll
            int Kinds;
            int MinReciveStatAmout, MaxReciveStatAmout;
            int ForALock; // gains of one stat
        };

        // clang-format off
        constexpr Row Rows[] = {
            {{70, 30,  0,  0}, 1, 0, 1, 99},
            {{60, 30, 10,  0}, 3, 2, 4, 3},
            {{55, 30, 10,  5}, 6, 4, 6, 4},
            {{40, 35, 15, 10}, 8, 6, 9, 5},
        };
        // clang-format on
    }

    void Furnace::Roll(Random& dice, bool hasKey, bool isLegendDue)
    {
        auto rolled = ERarety::Regular;
        for (const auto rarity : {ERarety::Rare, ERarety::Epic, ERarety::Legend})
        {
            // Chances are tested separately and the rarest success wins. Luck counts even where
            // the table has 0.
            const auto chance = static_cast<float>(Rows[ToNumber(RarType)].RarityChance[ToNumber(rarity)] + luckStat);
            if (chance * (hasKey ? KeyFactor : 1) > static_cast<float>(dice.Next(100)))
                rolled = rarity;
        }
        // Any roll uses up the lock.
        if (std::exchange(IsLocked, false))
            rolled = std::max(rolled, RarType);
        if (isLegendDue)
            rolled = ERarety::Legend;

        const auto& row = Rows[ToNumber(rolled)];
        // The upper bound is exclusive, hence + 1.
        GainStats.resize(static_cast<size_t>(dice.Next(row.MinReciveStatAmout, row.MaxReciveStatAmout + 1)));
        for (auto& stat : GainStats)
            stat = ReciveRarityStat[dice.Next(row.Kinds)];
        // Must come before RarType changes: luck grows only when a rarity above Regular is held or
        // beaten.
        luckStat = std::clamp(luckStat + (RarType != ERarety::Regular && rolled >= RarType ? 1 : -1), 0, MostLuck);
        RarType = rolled;
    }

    // A rare furnace needs three alike: Weight, Durability, Weight, Weight earns Weight. Without
    // gains there is no lock.
    std::optional<EStat> Furnace::EarnedLock() const
    {
        const auto times = [this](EStat stat) { return std::ranges::count(GainStats, stat); };
        const auto most = std::ranges::max_element(GainStats, {}, times);
        if (most == GainStats.end() || times(*most) < Rows[ToNumber(RarType)].ForALock)
            return std::nullopt;
        return *most;
    }
}
