#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    enum class EAttackType : int;
}

namespace Trelvane::Client
{
    struct Person;

    enum class EHand : int
    {
        Right,
        Left
    };

    // What a hit does.
    struct CombatLogic2
    {
        // Hits everyone within the radius of a point.
        static void RangeDamage(Person& attacker, EHand hand, Platform::Vector3 point, Common::EAttackType type,
                                float radius, Person* firstTarget, float damageCoef);
    };
}
