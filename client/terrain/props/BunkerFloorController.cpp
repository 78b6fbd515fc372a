/*
 * Shows or hides a storey by comparing the hero's height with HideLevel every two seconds, in a
 * routine that ends once the link to the floor is empty.
 */
#include "client/terrain/props/BunkerFloorController.h"

#include "base/Records.h"
#include "client/toolkit/PlayerLinks.h"

namespace Trelvane::Client
{
    RECORDS(BunkerFloorController)

    namespace
    {
        Routine Watch(Link<BunkerFloorController> floor)
        {
            constexpr float pause = 2;

            for (; floor; co_await Seconds{pause})
                floor->SetActive(floor->HideLevel < PlayerLinks::PlayerPosition.Y);
        }
    }

    void BunkerFloorController::OnStart()
    {
        FrameLoop::Hub().Run(Watch(this)); // its own routines would end when it hides
    }
}
