#include "common/player/bonuses/ArtBonusData.h"

#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    int ArtBonusData::GetArtBonusProcent(EBonus bonus)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(ProgressCost(), bonus);
    }
}
