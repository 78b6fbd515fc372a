#pragma once

namespace Trelvane::Common
{
    struct Player;

    // A pack that widens the limits of the player's base for some days of play.
    struct StarterPack
    {
        static constexpr int Drones = 15, Lives = 2, Allies = 5, Slots = 1;
        static constexpr int Days = 7;

        static int GetDaysLeft(const Player& player);
        static bool IsRunning(const Player& player) { return GetDaysLeft(player) > 0; }
        static void Begin(Player& player);
        static void KeepDays(Player& player); // before the player's days are counted anew
    };
}
