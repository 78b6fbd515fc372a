#pragma once

#include "base/Ref.h"

namespace Trelvane::Client
{
    // A change of a unit that lasts for a while.
    struct PersonBuff
    {
        virtual ~PersonBuff() = default;

        static Ref<PersonBuff> ProgressDamage(float factor, float seconds); // a new one renews the time
    };
}
