#pragma once

#include <array>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // How strong a player's hold on a map is. It rises with the land he has held.
    struct TerraForce
    {
        static constexpr int Max = 9;

        int Force = 0;
        int CP = 0;
        int AllyInBattle = 0; // allies that may fight at once
        int AllyTrainLimit = 0;
        int AllyTrainCost = 0;

        FIELDS(Force, CP, AllyInBattle, AllyTrainLimit, AllyTrainCost)

        // The row of a level; the nearest one for a level outside the table.
        static const TerraForce& Get(int terraForce);

        // The combat potential that a player of this force and league should have.
        static int GetCP(int terraForce, int league);

        static const std::array<TerraForce, Max + 1> TerraForceTable;
    };
}
