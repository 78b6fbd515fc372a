/*
 * Chooses the sign and the colour with which texts show a module or an armour part; a module
 * without a type gets an empty sign.
 */
#include "client/battle/hits/HitSigns.h"

#include "common/equipment/combat/ArmorPartCombat.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/Font.h"

namespace Trelvane::Client
{
    std::string_view HitSigns::Of(const BaseModule& module)
    {
        const auto* type = module.GetModuleType();
        return type ? Common::Font::GetSymbol(type->ImpactType) : "";
    }

    std::string HitSigns::ColorOf(const ArmorPartCombat& part)
    {
        return part.IsDamaged ? "f00" : "0f0";
    }
}
