#include "client/ui/world/JArrow.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"

namespace Trelvane::Client
{
    RECORDS(JArrow)

    void JArrow::OnFrame()
    {
        if (isTouch && CameraSystem::I)
            CameraSystem::I->MoveCam(CamDirection);
    }
}
