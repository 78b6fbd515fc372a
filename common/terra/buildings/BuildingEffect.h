#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // What a building has gathered and which of its effects are at work.
    struct BuildingEffect
    {
        float Alt =
            0; // alternative effect, above 0 while it replaces the usual one; special buildings keep their product here
        float Add = 0;    // additional effect
        float Energy = 0; // stored energy or gold
        float Limit = 0;  // budget that a radar may still spend
        int Last = 0;     // global second of the last accrual, or the end of a timed use

        FIELDS(Alt, Add, Energy, Limit, Last)

        int GetAmplifierAltGold() const;
        void SetAmplifierAltGold(int gold) { Alt = static_cast<float>(gold); }

        // What has come in since the last call.
        float CountAddSinceLastTake(float addPerSecond);

        std::string ToString() const;
    };
}
