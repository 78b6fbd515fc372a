#pragma once

#include <string>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
    struct TerraReward;
}

namespace Trelvane::Client
{
    struct TerraDataBehaviour;

    // A square of the build grid, two units wide. It lives as long as the grid of its map.
    struct GridCell : Subscriber
    {
        Vector3 Center;
        Ref<Common::Building> Building; // that stands on it, of these two
        Ref<Common::Building> Built, OfTheLand;
        Ref<Common::Building> Plate;
        Link<Object> Cube;   // its point in building mode
        Link<Object> Effect; // the mark of its reward
        Ref<TerraReward> Reward;
        int Effectivity = 0; // energy from the generators beside it
        bool IsNoNavigation = false;

        TerraDataBehaviour* Terra() const; // nullptr where the map has none
        bool CanBuild() const { return !IsNoNavigation && !Building; }
        std::string ToString() const;

    private:
        mutable Link<TerraDataBehaviour> _terra;
    };
}
