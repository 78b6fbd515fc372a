/*
 * Looks an achievement up by its kind in the catalogue that Achivements builds and keeps.
 */
#include "common/player/progress/AchivementTypeData.h"

#include "common/operations/AchivementType.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    const AchivementType* AchivementTypeData::Type(EAchivement id)
    {
        return CollectionsExtensions::TryGetLog(Achivements(), id);
    }
}
