#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    enum class EZvanie : int;
    struct BaseTerra;
    struct Player;
    struct TerraPlayer;

    // A player in a location's war.
    struct LocationWarPlayer
    {
        EMob Hero{};
        int CP = 0; // the hero's best in this location
        int Days = 0;
        EZvanie Zvanie{};
        int BossesForce = 0; // of the bosses on his terra
        int PlayerCP = 0;
        int PlayerFlags = 0; // won in this battle
        std::string Name;
        std::string Id;

        FIELDS(Hero, CP, Days, Zvanie, BossesForce, PlayerCP, PlayerFlags, Name, Id)

        LocationWarPlayer() = default;
        LocationWarPlayer(Player& player, const BaseTerra& terra) { UpdatePlayer(player, terra); }

        void UpdatePlayer(Player& player, const BaseTerra& terra);
        void ReStartBattle() { PlayerFlags = 0; }
    };
}
