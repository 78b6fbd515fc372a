#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a page of the chat panel holds.
    ENUM(EChatContent, int, None, Weapon, Armor, Ability, Mobs, Buildings, Publicks = 100, Messages, System = 200,
         OffReversReports, Operations, DaysReports, Market, Social, Events)
}
