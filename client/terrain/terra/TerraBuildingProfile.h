#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Renderer;
}

namespace Trelvane::Client
{
    // A fort on a terra, built of cubes. While the player builds, those that are missing can be bought back.
    struct TerraBuildingProfile final : Component
    {
        FIELDS_AFTER(Component)

        void ShowBuildCubes();
        static bool TryShowButton(Renderer& mesh); // false for one that is not on offer
        static void ShowBuyButton(Renderer& cube);
        static void HideCubes();
    };
}
