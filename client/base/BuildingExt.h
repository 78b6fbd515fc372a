#pragma once

namespace Trelvane::Common
{
    struct Building;
    struct ReverseAttack;
    struct TerraPlayer;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;

    struct BuildingExt
    {
        static BuildingFrontController* GetView(const Common::Building& building); // nullptr: not in the scene

        // An attack's strength against that of the buildings on its way: above 1 they won't hold.
        static float IsReverseCherep(const Common::ReverseAttack& attack, const Common::TerraPlayer& player);
    };
}
