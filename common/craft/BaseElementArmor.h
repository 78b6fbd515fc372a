#pragma once

#include <string>
#include <string_view>

#include "common/craft/EStat.h"
#include "common/equipment/BaseItem.h"

namespace Trelvane::Common
{
    // An armour piece of elements: it copies one stat of the board, raises a second and lowers a third.
    struct BaseElementArmor : BaseItem
    {
        EPartArmor PartType = EPartArmor::None;
        EStat CurrentStat = EStat::Durability;
        EStat UpgradeStat = EStat::Durability;
        EStat DegradeStat = EStat::Durability;

        FIELDS_AFTER(BaseItem, PartType, CurrentStat, UpgradeStat, DegradeStat)

        BaseElementArmor() = default;
        explicit BaseElementArmor(std::string_view type); // a new one with three different stats

        static EStat SwitchCopyStatInEStat(ECopyStat stat);
        float GetMaxMainStat() const;
    };
}
