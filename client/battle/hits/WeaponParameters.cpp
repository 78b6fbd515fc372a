/*
 * Remembers how a weapon's model was turned at the start, finds the point where its shots or blade
 * end, and shows sparks where a strike lands. OnWake has to run before ResetRotation, which puts
 * back the rotation saved there.
 */
#include "client/battle/hits/WeaponParameters.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(WeaponParameters, MeleeWeaponParameters, MagicWeaponParameters, RangedWeaponParameters)

    void WeaponParameters::OnWake()
    {
        if (WeaponObject)
            StartRotation = WeaponObject->GetTransform().LocalRotation();
    }

    void WeaponParameters::ResetRotation()
    {
        if (WeaponObject)
            WeaponObject->GetTransform().SetLocalRotation(StartRotation);
    }

    Object& WeaponParameters::EndOfRazor() const
    {
        // An empty list and an empty first entry both fall back to the weapon's own object, so
        // there is a reference to return in either case.
        return FireOuts.empty() || !FireOuts.front() ? GetObject() : *FireOuts.front();
    }

    void WeaponParameters::ShowStrike(const Person& target)
    {
        const auto point = target.GetPositionNearPerson(GetTransform().Position(), target.Size / 2);
        auto* sparks = meleeStricke_ ? meleeStricke_->GetComponentBelow<ParticleSystem>(true) : nullptr;
        // A weapon without its own particles shows the common punch effect; otherwise its own
        // sparks are moved to the point and played again.
        if (!sparks)
        {
            PrefabExt::ShowEffect(EVisualEffect::PunchArmor, point, 1);
            return;
        }
        meleeStricke_->GetTransform().SetPosition(point);
        sparks->Play();
    }
}
