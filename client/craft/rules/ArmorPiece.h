#pragma once

#include <vector>

#include "common/craft/BaseElementArmor.h"
#include "common/craft/Position.h"
#include "common/equipment/EArmorPart.h"

namespace Trelvane::Client
{
    // An armour piece that lies on the board: it takes cells and gives a stat.
    struct ArmorPiece
    {
        BaseElementArmor el;
        EArmorPart armorPart = EArmorPart::None; // of its first cell
        std::vector<Position> cellList;
        float currentStat = 0; // from 0 to twice its main stat
        float Up = 0;          // what the board has of the stat that raises it, beyond the usual
        float Degrade = 0;     // the same of the one that lowers it
    };
}
