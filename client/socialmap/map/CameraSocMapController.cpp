/*
 * Drags the camera over the social map with the pointer. A press notes where the pointer is, each
 * later frame moves the camera by the difference, and the release ends the drag.
 */
#include "client/socialmap/map/CameraSocMapController.h"

#include "base/Records.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(CameraSocMapController)

    // A step beyond an edge is not made at all.
    void CameraSocMapController::OnFrame()
    {
        constexpr float west = -3152, east = 3042, south = -773, north = -300;
        if (Input::PointerWentDown())
        {
            // A press on the interface, or one released within the same frame, does not begin a
            // drag.
            press = !Input::IsPointerOnInterface() && !Input::PointerWentUp();
            horizonInput = Input::PointerPosition().X;
            verticalInput = Input::PointerPosition().Y;
            return;
        }
        if (Input::PointerWentUp())
        {
            press = false;
            return;
        }
        if (!press || !SocialMapUIController::state || !SocialMapUIController::stateOne)
            return;
        oldPositionX = std::exchange(horizonInput, Input::PointerPosition().X);
        oldPositionY = std::exchange(verticalInput, Input::PointerPosition().Y);
        // Old minus new, so the camera goes against the finger: from 100 to 130 gives -30.
        const float dx = oldPositionX - horizonInput, dy = oldPositionY - verticalInput;
        if (dx == 0 && dy == 0)
            return;
        auto& eye = cam->GetTransform();
        auto at = eye.LocalPosition();
        // Each axis is checked by itself, so the map still slides along an edge.
        if (at.X + dx > west && at.X + dx < east)
            at.X += dx;
        if (at.Y + dy > south && at.Y + dy < north)
        {
            at.Y += dy;
            // Height and depth change by the same amount, and the limits are checked on Y alone.
            at.Z += dy;
        }
        eye.SetLocalPosition(at);
    }
}
