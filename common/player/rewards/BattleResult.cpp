/*
 * Tallies the coins of a battle by skill and prices the outcome for a player who takes no loot.
 */
#include "common/player/rewards/BattleResult.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/rewards/Lootbox.h"

namespace Trelvane::Common
{
    RECORDS(BattleResult)

    void BattleResult::Add(EBattleSkill skill, int count)
    {
        switch (skill)
        {
        case EBattleSkill::Gold: GoldCoins += count; break;
        case EBattleSkill::Black: BlackCoins += count; break;
        case EBattleSkill::Mastery: Mastery += count; break;
        case EBattleSkill::Luck: Luck += count; break;
        case EBattleSkill::Multykill: Multykill += count; break;
        // Other skills, AP among them, are ignored here, so CollectedCP does not change.
        default: break;
        }
    }

    void BattleResult::Add(const OrderedMap<EBattleSkill, int>& coins)
    {
        for (const auto& [skill, count] : coins)
            Add(skill, count);
    }

    void BattleResult::Clear()
    {
        // CapturedTerras and Type are left as they are.
        CollectedCP = Luck = Mastery = Multykill = GoldCoins = BlackCoins = 0;
    }

    int BattleResult::GetGoldWithoutLoot() const
    {
        // Every skill coin and black coin is worth 10: Luck 1, Mastery 2 and BlackCoins 3 make 60.
        // Gold coins add a percentage of CollectedCP instead, divided by 100 last so that small
        // shares are not cut to zero early.
        return (Luck + Mastery + Multykill + BlackCoins) * 10 + CollectedCP +
               CollectedCP * GoldCoins * Lootbox::BonusForGoldCoin / 100;
    }

    std::string BattleResult::ToString() const
    {
        return fmt::format(
            "CP: {0}, Mastery: {1}, Luck: {2}, Multykill: {3},GoldCoins: {4}, BlackCoins: {5}, Terras: {6}",
            CollectedCP, Mastery, Luck, Multykill, GoldCoins, BlackCoins, CapturedTerras.size());
    }
}
