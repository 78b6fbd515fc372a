#pragma once

#include <cstdint>

#include "base/Result.h"

namespace Trelvane::Common
{
    enum class EHeroClass : uint8_t;
    struct Character;
    struct League;
    struct Player;
    struct RespecRequest;

    // What it costs to give a hero other classes and skills. Skill points move freely between the six lines; more of
    // them, and the classes after a full reset, are paid with the experience gathered within the league.
    struct Respec
    {
        int Experience = 0; // what the hero's level does not cover he owes: levels are never taken
        int Gold = 0;       // for skill points that were given up

        // Of the request only classes, league and percents count: all else follows from them and from the hero.
        static Result<Respec> Check(const Character& hero, const RespecRequest& request);
        static Result<Respec> Check(const Player& player, const Character& hero, const RespecRequest& request);
        void Do(Player& player, Character& hero, const RespecRequest& request) const;

        // What the change comes to as it stands, allowed or not: for who is still making it.
        static Respec Reckon(const Character& hero, const Character& wanted);
        static int CountSkillPoints(const Character& hero, const Character& wanted); // below 0: given up
        static int CalculationMaxSkillPoints(const Character& hero); // that his skills are worth together

        static int GetPointWorth(const League& league);  // in gold, of a skill point given up
        static int GetLevelWorth(const Character& hero); // what his next level takes, or the last one would
        static int CalculationFreeXP(const Character& hero);
        static int MaxFreeXP(const Character& hero);
        static int GetClassPrice(const Character& hero, EHeroClass heroClass); // percent of the most, after a reset
        static bool IsClassOpen(const Character& hero, EHeroClass heroClass);  // his skill has reached its tier
    };
}
