#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/heroes/EArchetype.h"

namespace Trelvane::Common
{
    struct Player;

    // How much a player leans to one style of play.
    struct ArchetypeParam
    {
        EArchetype Name{};
        int Value = 0;
        float Avg = 0; // 1 is the average player

        FIELDS(Name, Value, Avg)

        std::string ToString() const; // "warrior 150% (12)"
    };

    // What kind of player this is, as the server has measured it. Groups are the measures as small levels from 0.
    struct PlayerArchetype
    {
        std::vector<ArchetypeParam> Params;
        int Activity = 0;
        int Lastvisit = 0;
        int Frequency = 0;
        int Monetary = 0;
        int Recency = 0;
        int CraftSkill = 0; // stored, but read by no rule
        int CombatSkill = 0;

        FIELDS(Params, Activity, Lastvisit, Frequency, Monetary, Recency, CraftSkill, CombatSkill)

        int GetGroupActivity() const;
        int GetGroupLastvisit() const;
        int GetGroupFrequency() const;
        int GetGroupMonetary() const;
        int GetGroupRecency() const;

        static int GetStandingGroup(const Player& player);
        static int GetCombatSkillGroup(const Player& player);
        static int GetCraftSkillGroup(const Player& player);
        static int GetLoyaltyGroup(int bal);

        std::string GetArchtypeString() const; // the styles well above the average, the strongest first

        // A row of a table for people, and its header.
        std::string GetAllDataString() const;
        static std::string GetAllDataTitleString();
    };
}
