#pragma once

#include <string>

namespace Trelvane::Common
{
    // One line in the list of an item's stats.
    struct EquipmentStatInfo
    {
        std::string Ico; // a symbol of the icon font, perhaps in colour
        std::string Name;
        int Value = 0;
    };
}
