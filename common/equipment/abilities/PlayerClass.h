#pragma once

#include <array>

#include "common/equipment/abilities/ECharacteristic.h"
#include "common/equipment/abilities/PlayerAbility.h"

namespace Trelvane::Common
{
    // A class that a hero can take.
    struct PlayerClass
    {
        int Tier = 0;
        std::string Desc;
        EHeroClass Type = EHeroClass::None;
        ECharacteristic Characteristic = ECharacteristic::None;
        std::vector<PlayerAbility> Abilities;
        std::vector<const PlayerClass*> Sinergy;
        int PositionOnLine = 0; // 1 to 3 in tier 1, 4 and 5 in tier 2, 6 in tier 3

        std::string ToString() const;
    };

    struct PlayerClassCollection
    {
        static const OrderedMap<EHeroClass, PlayerClass>& Classes();
        static const PlayerClass& GetData(EHeroClass type);
        static std::vector<PlayerAbility> NoAbility(EHeroClass type); // six empty places
    };
}
