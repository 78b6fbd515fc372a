/*
 * Defines the VictoryPrize constructor, its query and its factory, each with a body of one
 * base/NotBuilt.h macro.
 */
#include "common/player/VictoryPrize.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    VictoryPrize::VictoryPrize(Ref<BaseEquipment> piece, int count)
    {
        NOT_BUILT;
    }

    bool VictoryPrize::IsSelected() const
    {
        NOT_BUILT_VALUE;
    }

    VictoryPrize VictoryPrize::CrystalsOrKeys(int cp)
    {
        NOT_BUILT_VALUE;
    }
}
