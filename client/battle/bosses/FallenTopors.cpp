/*
 * Blows up once, shortly after it starts, dealing damage in the attacker's name, then lies there
 * until he is gone or Hide takes it away.
 */
#include "client/battle/bosses/FallenTopors.h"

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    RECORDS(FallenTopors)

    void FallenTopors::OnStart()
    {
        constexpr float fuseSeconds = 0.05f;
        Delay(fuseSeconds, [this] { Explode(); });
    }

    // They lie as long as his body does.
    void FallenTopors::OnFrame()
    {
        // Attacker must be linked before the first frame, or the object is destroyed there and
        // then.
        if (!Attacker)
            DestroyObject();
    }

    void FallenTopors::Explode()
    {
        Effect->Play();
        AudioCollection::PlayBattleSound(GetObject(), AudioCollection::CyborgAxeExp);
        if (Attacker)
            CombatLogic2::RangeDamage(*Attacker, EHand::Right, GetTransform().Position(), EAttackType::Ranged, Radius,
                                      Target, 1);
    }

    void FallenTopors::Hide()
    {
        constexpr float seconds = 0.5f;

        SetActive(false);
        GetObject().Destroy(seconds);
    }
}
