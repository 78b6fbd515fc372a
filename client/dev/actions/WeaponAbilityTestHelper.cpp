/*
 * Starts the chosen ability from the given unit on a target that the unit finds by the ability's
 * own preference and distance.
 */
#include "client/dev/actions/WeaponAbilityTestHelper.h"

#include "base/Records.h"
#include "client/battle/buffs/BuffExt.h"
#include "client/battle/buffs/IBuff.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RECORDS(WeaponAbilityTestHelper)

    void WeaponAbilityTestHelper::StartBuf(Person& player) const
    {
        // Abilities without a person buff are passed over, and so are those without a target.
        if (!BuffExt::HasPersonBuff(eBuff))
            return;
        const auto buff = BuffExt::GetPersonBuff(eBuff);
        if (auto* target = player.GetAbilityTarget(buff->Buff->PriorTarget(), buff->Distance))
            BuffExt::StartBuff(eBuff, *target, player, EHand::Right);
    }
}
