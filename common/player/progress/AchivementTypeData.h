#pragma once

#include "base/OrderedMap.h"
#include "common/player/progress/EAchivement.h"

namespace Trelvane::Common
{
    struct AchivementType;
}

// The catalogue of achievements.
namespace Trelvane::Common::AchivementTypeData
{
    const OrderedMap<EAchivement, AchivementType>& Achivements();

    // The row of a kind; nullptr, and a warning, when it has none.
    const AchivementType* Type(EAchivement id);
}
