#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Styles of play.
    ENUM(EArchetype, int, builder, warrior, trigger, bosshunt, craft, craftquest, melt, auction, seller, operation,
         titan, towers, research, defend, gift, chat, friend_, destroy, collection, gold)
}
