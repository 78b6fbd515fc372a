/*
 * Sends a shell along a tweened jump to a fixed point, then destroys it and calls back with that
 * point.
 */
#include "client/battle/turrets/projectiles/BulletMortir.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BulletMortir, Projectile)

    void BulletMortir::Throw(Vector3 to, float height, float seconds, std::function<void(Vector3)> onLanded)
    {
        // Shorter flights, also one of 0 seconds, are stretched to this.
        constexpr float shortestFlight = 0.05f;
        Tweens::Jump(GetTransform(), to, height, 1, std::max(seconds, shortestFlight))
            .SetEase(EEase::Linear)
            .OnDone(this,
                    [this, to, onLanded = std::move(onLanded)]
                    {
                        DestroyObject();
                        onLanded(to);
                    });
    }
}
