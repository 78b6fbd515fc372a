/*
 * Holds the Lot members that put up an item, change its price or state, and handle its handing
 * over. Put, TryChangePrice and TryChangeState report through a bool, so callers should look at
 * the result.
 */
#include "common/player/Lot.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool Lot::Put(Ref<IEntity> equipment, const std::string& owner, int price)
    {
        NOT_BUILT_VALUE;
    }

    void Lot::StartVidacha(bool Spec)
    {
        NOT_BUILT;
    }

    bool Lot::IsInVidacha() const
    {
        NOT_BUILT_VALUE;
    }

    bool Lot::TryChangePrice(int newPrice)
    {
        NOT_BUILT_VALUE;
    }

    bool Lot::TryChangeState(ELotState newState)
    {
        NOT_BUILT_VALUE;
    }

    std::string Lot::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
