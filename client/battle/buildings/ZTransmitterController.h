#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"

namespace Trelvane::Client
{
    // The transmitter's dish works while it has somebody within reach.
    struct ZTransmitterController final : BuildingBehaviour
    {
        FIELDS_AFTER(BuildingBehaviour)

        void FindEnemyinTransmitter();
        bool FindEnemy(const Person& enemy) const; // he is after it

    private:
        void Step() override { FindEnemyinTransmitter(); }
    };
}
