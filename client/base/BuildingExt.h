#pragma once

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;

    struct BuildingExt
    {
        static BuildingFrontController* GetView(const Common::Building& building); // nullptr: not in the scene
    };
}
