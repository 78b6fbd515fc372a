/*
 * Governs how long effect objects stay: DestroyFX ends or switches off its object after
 * DestroyTime, and MuzzleFX shows a randomly sized and turned flash at each Shoot.
 */
#include "client/battle/turrets/effects/Flashes.h"

#include "base/Records.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(DestroyFX)
    RECORDS(MuzzleFX)

    void DestroyFX::OnStart()
    {
        if (DontDestroy)
            FrameLoop::Hub().Delay(DestroyTime, Lifetime(this).Guard([this] { GetObject().SetActive(false); }));
        else
            GetObject().Destroy(DestroyTime);
    }

    void MuzzleFX::Shoot()
    {
        frames_ = 0;
        GetObject().SetActive(true);
        auto& place = GetTransform();
        place.SetScale(Chance::Source().Between(0.5f, 1.5f));
        auto angles = place.LocalAngles();
        angles.Z = Chance::Source().Between(0, 90);
        place.SetLocalAngles(angles);
    }

    void MuzzleFX::OnFrame()
    {
        constexpr int shownFrames = 3;
        // Calls one to three keep the flash; the fourth hides it, unless Shoot has reset the
        // count.
        if (++frames_ > shownFrames)
            GetObject().SetActive(false);
    }
}
