#pragma once

#include "base/Fields.h"
#include "common/player/goods/AnyItem.h"
#include "common/terra/positions/Vector3Net.h"

namespace Trelvane::Common
{
    // Something that was found lying on the land.
    struct TerraMusor
    {
        AnyItem Prize;
        Vector3Net Pos;

        FIELDS(Prize, Pos)

        TerraMusor() = default;
        TerraMusor(AnyItem prize, const Vector3Net& pos) : Prize(std::move(prize)), Pos(pos) {}
    };
}
