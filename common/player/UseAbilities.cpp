/*
 * Defines the members of UseAbility, a single ability, and of UseAbilities, which hands out
 * abilities by EUseAbility or as a span. Each body is one macro from base/NotBuilt.h, the _VALUE
 * form where a result is returned, and no state is read or written outside it.
 */
#include "common/player/UseAbilities.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    float UseAbility::Progress() const
    {
        NOT_BUILT_VALUE;
    }

    bool UseAbility::CanSpell() const
    {
        NOT_BUILT_VALUE;
    }

    void UseAbility::ShowHide(bool show, float refreshTime)
    {
        NOT_BUILT;
    }

    void UseAbility::SetSecondsToActivate(float seconds)
    {
        NOT_BUILT;
    }

    void UseAbility::ActiveUseAbility()
    {
        NOT_BUILT;
    }

    std::string UseAbility::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::span<const UseAbility> UseAbilities::All()
    {
        NOT_BUILT_VALUE;
    }

    UseAbilities UseAbilities::Create()
    {
        NOT_BUILT_VALUE;
    }

    UseAbility* UseAbilities::GetAbility(EUseAbility a)
    {
        NOT_BUILT_VALUE;
    }

    void UseAbilities::ShowHideAbilities(const PlayerBuildings& b, const Character& character)
    {
        NOT_BUILT;
    }
}
