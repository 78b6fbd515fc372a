#pragma once

#include "client/toolkit/looks/EEnviroment.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(EShot, int, None, RangedChronograph = 105, RangedCracker = 110, RangedCyberdisk = 115, RangedHook = 130,
         RangedPulsar = 150, RangedShotgunDvach = 155, MagicMembraneWater = 206, MagicMembrane = 225, MagicSwarm = 250,
         MagicZeroInverter = 255, BossSharp = 411)

    // What a shot looks like: what flies and what is seen where it hits. Each may be none.
    struct AttackEffectPrefabs
    {
        EShot ShotType = EShot::None;
        Platform::Object* FlyEffect = nullptr;
        Platform::Object* HitEffect = nullptr;
        Platform::Object* ExtEffect = nullptr;

        Platform::Object* ShowHit(Platform::Vector3 position) const;
    };
}
