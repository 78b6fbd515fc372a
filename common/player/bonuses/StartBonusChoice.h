#pragma once

#include <vector>

#include "common/player/bonuses/EStartMapBonus.h"

namespace Trelvane::Common
{
    struct PlayerAchivements;
}

// The bonuses with which a player begins on a new terra. The last level of an achievement opens one.
namespace Trelvane::Common::StartBonusChoice
{
    constexpr size_t Cells = 3;

    bool IsOpen(const PlayerAchivements& deeds, EStartMapBonus bonus);

    // In place of the earlier choice. False, and nothing changed, for too many, a closed one or one that comes twice.
    bool Choose(PlayerAchivements& deeds, const std::vector<EStartMapBonus>& bonuses);
}
