/*
 * Switches the damage states of an armour part and reports each switch to its handlers.
 */
#include "common/equipment/combat/ArmorPartCombat.h"

#include <fmt/format.h>

namespace Trelvane::Common
{
    void ArmorPartCombat::CheckDamaged()
    {
        // Failing and recovering have different limits: with P 30 the modules fail at a Coef of
        // 0.7 and recover only at 1.
        if (IsModulesDamaged ? Coef >= 1 : Coef <= 1 - P / 100)
        {
            IsModulesDamaged = !IsModulesDamaged;
            if (OnInnerDamageModules)
                OnInnerDamageModules(*this);
            OnDamageModules(*this);
        }
        if (IsDamaged ? Coef > 0.5f : Coef <= 0)
        {
            IsDamaged = !IsDamaged;
            if (OnInnerDamage)
                OnInnerDamage(*this);
            OnDamage(*this);
        }
    }

    std::string ArmorPartCombat::ToString() const
    {
        return fmt::format("{0}: {1}/{2}", NameOf(T), V * Coef, V);
    }
}
