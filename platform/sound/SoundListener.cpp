/*
 * Finds where a point lies for whoever hears: the listener enabled last, else the main camera;
 * with neither, the point comes back as it is.
 */
#include "platform/sound/SoundListener.h"

#include "base/Records.h"
#include "platform/world/Camera.h"

namespace Trelvane::Platform
{
    RECORDS(SoundListener)

    void SoundListener::OnDisable()
    {
        // A listener enabled later has taken the place and keeps it.
        if (I == this)
            I = nullptr;
    }

    Vector3 SoundListener::WayTo(Vector3 point)
    {
        const Component* ears = I.Get();
        if (!ears)
            ears = Camera::Main();
        if (!ears)
            return point;
        return ears->GetTransform().DirectionToLocal(point - ears->GetTransform().Position());
    }
}
