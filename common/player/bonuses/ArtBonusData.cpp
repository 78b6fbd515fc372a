/*
 * Looks up an artefact kind's percentage in the ProgressCost table and draws a random kind from a
 * short fixed list.
 */
#include "common/player/bonuses/ArtBonusData.h"

#include <array>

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
        using enum EBonus;
        // A kind added here needs a row in ProgressCost too, or its percentage is 0.
        static constexpr std::array kinds{USturdySole, UHydrophobicTent, UCyberAnalyzer,  UOvercharger,  UBiosensor,
                                          UGloEmitter, UTightCrystal,    USynergyNetwork, UKratoTensors, UStasisSets};
        return MathExtensions::RandomS(kinds);
    }
}
