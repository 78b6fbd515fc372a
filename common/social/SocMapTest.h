#pragma once

#include <string>

#include "base/Fields.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    enum class EMob : int;

    // The test that a person takes in the queue of a building.
    struct SocMapTest
    {
        EMob Person{};
        int Time = 0; // rounds left
        ESocMapBuildingType Type = ESocMapBuildingType::Biom;
        int Progress = 0;
        int Place = 0; // among those who wait, 1 for the best

        FIELDS(Person, Time, Type, Progress, Place)

        SocMapTest() = default;
        SocMapTest(ESocMapBuildingType type, EMob person, int time) : Person(person), Time(time), Type(type) {}

        std::string ToString() const;
    };
}
