#pragma once

#include <vector>

#include "base/DateTime.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EHeroClass : uint8_t;

    // The classes that a hero held before the last reset.
    struct PreviousClasses
    {
        DateTime RespecDate;
        std::vector<EHeroClass> Classes;

        FIELDS(RespecDate, Classes)
    };
}
