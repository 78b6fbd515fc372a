#pragma once

#include "base/OrderedMap.h"
#include "common/player/bonuses/EBonus.h"

// What one artefact of a kind does, in percent. Its rarity multiplies it.
namespace Trelvane::Common::ArtBonusData
{
    const OrderedMap<EBonus, int>& ProgressCost();
    int GetArtBonusProcent(EBonus bonus); // 0, and a warning, for a kind without a row
    EBonus DrawKind();                    // one of those that have an effect in battle
}
