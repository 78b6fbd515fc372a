/*
 * Carries the tally of one battle as plain public counters, which the Add methods raise and Clear
 * resets, together with the captured lands and the occasion.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "common/player/rewards/ELootbox.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    // What one battle brought.
    struct BattleResult
    {
        static constexpr float TerraBonus = 1.05f;

        int Luck = 0;
        int Mastery = 0;
        int Multykill = 0;
        int GoldCoins = 0;
        int BlackCoins = 0;
        std::vector<MapPos> CapturedTerras;
        int CollectedCP = 0; // award points
        EGerb Type = EGerb::None;

        FIELDS(Luck, Mastery, Multykill, GoldCoins, BlackCoins, CapturedTerras, CollectedCP, Type)

        void Add(EBattleSkill skill, int count);
        // Adds to the present counters instead of replacing them, so passing the same map twice
        // counts it twice.
        void Add(const OrderedMap<EBattleSkill, int>& coins);
        void Clear();
        int GetGoldWithoutLoot() const;
        std::string ToString() const;
    };
}
