#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct BaseHistory;

    // How well a player fights and crafts. The client adapts the game to it: the strong meet more enemies and
    // throw fewer dice.
    struct PlayerSkill
    {
        int Level = 0; // the highest that a hero has reached
        int Wins = 0;  // kill points
        int Deaths = 0;
        int WinsInCraft = 0;
        int LooseInCraft = 0;

        FIELDS(Level, Wins, Deaths, WinsInCraft, LooseInCraft)

        static bool WinRatePora() { return true; } // whether battles adapt at all

        float WinRate() const;
        float WinRateCraft() const;
        float WinRateDelta() const;      // 1 for the usual player, 0.6 to 1.5
        float WinRateDeltaCraft() const; // 1 for the usual player, 0.5 to 1.5

        // Factors on the player's dice, on waves and on the chance of a boss.
        float ModAtk() const { return 1 / WinRateDelta(); }
        float ModDef() const { return 1 / WinRateDelta(); }
        float ModMobs() const { return WinRateDelta(); }
        float ModBosses() const { return WinRateDelta(); }

        // What the craft board is tuned by.
        float ModAwake() const { return WinRateDeltaCraft() - 1; }
        float ModAbilk() const { return WinRateDeltaCraft() - 1; }
        float ModThreeInLine() const { return -(WinRateDeltaCraft() - 1); }
        float ModGood() const { return (1 - WinRateDeltaCraft()) * 100 + 50; }

        // Counts anew from the latest history. On the server only.
        void CalcLastCraftSkill(const BaseHistory& history);
        void CalcLastCombatSkill(const BaseHistory* history);

        std::string ToString() const;
    };
}
