/*
 * Describes a player by values copied at construction, so later changes to the player don't show
 * here. Level, classes and message belong to the hero who was current at that time, while medals
 * and referral code are the player's own.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/progress/TotalResults.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct Player;

    // What anybody may know of a player.
    struct PlayerInfo
    {
        int Level = 0;
        std::string HeroName;
        EMob Hero = EMob::No;
        EHeroRace Race{};
        std::vector<Medal> Medals;
        std::vector<EHeroClass> Classes;
        std::string PlayerName;
        std::string Message; // the hero's
        bool IsFriend = false;
        std::string Id; // the player's
        std::string ReferalCode;

        FIELDS(Level, HeroName, Hero, Race, Medals, Classes, PlayerName, Message, IsFriend, Id, ReferalCode)

        PlayerInfo() = default;
        // Throws std::invalid_argument otherwise. isFriend is taken as the caller gives it.
        PlayerInfo(Player& player, bool isFriend); // the player must have a hero
    };
}
