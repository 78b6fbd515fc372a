/*
 * Pairs a building with a mark for having passed it; a default entry names no building, and each
 * starts unpassed.
 */
#pragma once

#include "base/Fields.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    struct SocMapQueue
    {
        ESocMapBuilding Building = ESocMapBuilding::None;
        bool Passed = false;

        FIELDS(Building, Passed)

        SocMapQueue() = default;
        explicit SocMapQueue(ESocMapBuilding building) : Building(building) {}
    };
}
