/*
 * Defines the members of CharacterAbilities, each with NOT_BUILT_VALUE as its body.
 */
#include "common/player/CharacterAbilities.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool CharacterAbilities::AddAbility(int position, EAbility abiId, int abilityPoints)
    {
        NOT_BUILT_VALUE;
    }

    bool CharacterAbilities::RemoveAbility(EAbility abi)
    {
        NOT_BUILT_VALUE;
    }

    // Works on a group the caller passes by reference, while the overload above is given only the
    // ability.
    bool CharacterAbilities::RemoveAbility(Group& group, EAbility abi)
    {
        NOT_BUILT_VALUE;
    }

    int CharacterAbilities::GetAbilitiesCount() const
    {
        NOT_BUILT_VALUE;
    }

    std::string CharacterAbilities::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
