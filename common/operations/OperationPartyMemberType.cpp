#include "common/operations/OperationPartyMemberType.h"

#include "base/Records.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/terra/MobTypeList.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(OperationPartyMemberType)

    OperationPartyMemberType::OperationPartyMemberType(const MobType& mob) : Id(mob.Id)
    {
        const auto profile = mob.CombatProfile();
        Cp = MathExtensions::Round(profile->Common.CombatPotential.V);
        PersonGroup = profile->PersonGroup;
        Priority = profile->Priority;
        DamageBonuses = profile->DamageBonuses;
        ArmorBonuses = profile->ArmorBonuses;
        Initiative = MathExtensions::Round(profile->Common.Initiative.V);
        Stamina = MathExtensions::Round(profile->Common.Stamina.V);
    }
}
