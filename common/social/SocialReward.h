#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EBonus : int;

    // One step of the pyramid of invitations. The name of its first field begins with a Cyrillic letter.
    struct SocialReward
    {
        int Сapacity = 0; // invitations that it takes
        EBonus RewardType{};

        FIELDS(Сapacity, RewardType)
    };
}
