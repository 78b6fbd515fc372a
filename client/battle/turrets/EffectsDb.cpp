/*
 * Gives shots and effects their parents in the scene and shows two effects of its own. OnWake
 * registers the component, and until then the static methods return none or do nothing, so they
 * may be called in a scene without it.
 */
#include "client/battle/turrets/EffectsDb.h"

#include "base/Records.h"
#include "client/battle/turrets/projectiles/BulletMortir.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/turrets/projectiles/StaffStars.h"

namespace Trelvane::Client
{
    RECORDS(EffectsDb)

    namespace
    {
        constexpr float SpawnLightSeconds = 3;
        constexpr float SphereTurnSeconds = 5;
    }

    void EffectsDb::OnWake()
    {
        I = this;
    }

    Object* EffectsDb::Effects()
    {
        return I && I->EffectsDock ? &I->EffectsDock->GetObject() : nullptr;
    }

    Object* EffectsDb::Bullets()
    {
        return I && I->BulletsDock ? &I->BulletsDock->GetObject() : nullptr;
    }

    void EffectsDb::ShowSpawnLight(Vector3 position)
    {
        if (auto* light = I ? Clone(I->Respawn, {.Parent = Effects(), .Position = position}) : nullptr)
            light->Destroy(SpawnLightSeconds);
    }

    // Unlike the spawn light, the sphere is given no end here: whoever asked for it has to destroy
    // it, and must expect none without a scene or a template.
    Object* EffectsDb::ShowSphere(Vector3 position, Vector3 toSize, float time)
    {
        auto* sphere = I ? Clone(I->Sphere, {.Parent = Effects(), .Position = position}) : nullptr;
        if (!sphere)
            return nullptr;
        auto& place = sphere->GetTransform();
        Sequence()
            .Append(Tweens::Rotate(place, {1, 0, 1}, SphereTurnSeconds, true))
            .Append(Tweens::Scale(place, toSize, time));
        return sphere;
    }
}
