#include "common/player/bonuses/ArtBonusData.h"

#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    int ArtBonusData::GetArtBonusProcent(EBonus bonus)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(ProgressCost(), bonus);
    }

    EBonus ArtBonusData::DrawKind()
    {
        std::vector<EBonus> kinds;
        for (const auto& [kind, percent] : ProgressCost())
            kinds.push_back(kind);
        return MathExtensions::RandomS(kinds);
    }
}
