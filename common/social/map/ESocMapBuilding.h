#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What stands or walks on the social map. A monster counts as a Lair.
    ENUM(ESocMapBuilding, int, None, Spaceport, Tower1, Tower2, Tower3, Clan, Mine, Lair, Titan)

    // What kind of place sets a test. Biom is a test with items, at a tower.
    ENUM(ESocMapBuildingType, int, Biom, Lair, Mine, None)

    // A monster's heading on its way: toward the end or toward the start.
    ENUM(ESocialMapWay, int, Forward, Back)

    constexpr bool IsTower(ESocMapBuilding type)
    {
        return type >= ESocMapBuilding::Tower1 && type <= ESocMapBuilding::Tower3;
    }
}
