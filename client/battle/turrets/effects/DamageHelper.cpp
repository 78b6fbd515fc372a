/*
 * Announces through Damaged the units that enter the trigger, and forgets them whenever the
 * component is enabled again.
 */
#include "client/battle/turrets/effects/DamageHelper.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    RECORDS(DamageHelper)

    void DamageHelper::OnEnable()
    {
        people_.clear();
    }

    void DamageHelper::OnTriggerEnter(Collider& other)
    {
        // Colliders of one unit lead up to the same Person, so they count once.
        auto* unit = other.GetComponentAbove<Person>();
        if (!unit || std::ranges::find(people_, unit, &Link<Person>::Get) != people_.end())
            return;
        people_.emplace_back(unit);
        Damaged(*this, *unit);
    }
}
