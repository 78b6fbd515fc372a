#pragma once

#include <string>

#include "base/Fields.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    // One biome of the fixed layout, the same on every social map.
    struct SocialMapBiom
    {
        EBiom Id = EBiom::None;
        std::string Name;
        ESocMapBuilding IdBuilding = ESocMapBuilding::None;
        int Difficult = 0; // 1 to 3: which modules it rewards
        int MaxCountPersons = 0;

        FIELDS(Id, Name, IdBuilding, Difficult, MaxCountPersons)

        SocialMapBiom() = default;
        SocialMapBiom(EBiom id, std::string name, int count, ESocMapBuilding idBuilding, int dif);
    };
}
