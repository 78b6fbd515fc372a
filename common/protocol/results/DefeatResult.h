/*
 * Tells how the player was defeated. A hero's death in the tutorial is a kind of its own.
 */
#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    ENUM(EDefeat, int, None, HeroKilled, CapsuleDestroyed, HeroKilledTutorial)

    struct DefeatResult
    {
        EDefeat Type = EDefeat::None;

        FIELDS(Type)

        std::string ToString() const;
    };
}
