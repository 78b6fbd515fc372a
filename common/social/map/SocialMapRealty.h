/*
 * A plain record that ties a kind of map building to two numbers, zero by default.
 */
#pragma once

#include "base/Fields.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    struct SocialMapRealty
    {
        ESocMapBuilding Id = ESocMapBuilding::None;
        int Count = 0;
        int CP = 0;

        FIELDS(Id, Count, CP)
    };
}
