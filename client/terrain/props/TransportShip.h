#pragma once

#include "base/NotBuilt.h"
#include "client/base/buildings/BuildingFrontController.h"

namespace Trelvane::Client
{
    // The cargo ship that carries goods to the titan.
    struct TransportShip : BuildingFrontController
    {
        Link<Transform> CamPos1, CamPos2;

        static int ToPrilet(const Common::Building&) // seconds until it lands
        {
            NOT_BUILT;
            return 0;
        }
        void SetWaitTime() { NOT_BUILT; }
        void StartSimWork() { NOT_BUILT; }
        void StopSimWork() { NOT_BUILT; }
        void FlyFromLand() { NOT_BUILT; }
    };
}
