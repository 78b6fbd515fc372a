/*
 * Text and group queries of PlayerArchetype, with the text form of ArchetypeParam; each body is
 * NOT_BUILT_VALUE alone, and no group border or text format is set here.
 */
#include "common/player/PlayerArchetype.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::string ArchetypeParam::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetGroupActivity() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetGroupLastvisit() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetGroupFrequency() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetGroupMonetary() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetGroupRecency() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetStandingGroup(const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetCombatSkillGroup(const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetCraftSkillGroup(const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerArchetype::GetLoyaltyGroup(int bal)
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerArchetype::GetArchtypeString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerArchetype::GetAllDataString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerArchetype::GetAllDataTitleString()
    {
        NOT_BUILT_VALUE;
    }
}
