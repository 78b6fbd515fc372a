/*
 * Looks up the terra under a cell at first need and keeps it, and writes a cell's state as one
 * line of text.
 */
#include "client/base/grid/GridCell.h"

#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "common/terra/TerraRewards.h"

namespace Trelvane::Client
{
    TerraDataBehaviour* GridCell::Terra() const
    {
        // Until the link is filled, every call searches again by the centre.
        if (!_terra)
            _terra = ServerComponentsExt::GetTerra(Center);
        return _terra;
    }

    std::string GridCell::ToString() const
    {
        return fmt::format(
            "CanBuild={0}, Building={1}, Reward={2}, Navigation={3} (Center={4} {5} {6}, Effectivity={7})", CanBuild(),
            Building ? NameOf(Building->Id) : "", Reward ? Reward->ToString() : "", !IsNoNavigation, Center.X, Center.Y,
            Center.Z, Effectivity);
    }
}
