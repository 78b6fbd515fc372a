/*
 * Colours a comparison row by what the person's gear is like: a body part's value shows its
 * damage, and an energy damage row gets a coloured sign behind its name. Rows of other types are
 * left as they are.
 */
#include "client/battle/units/params/ParamPanel.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/params/ParamDesc.h"
#include "common/equipment/weapons/Font.h"
#include "common/texts/InfoTexts.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(ParamPanel)
    RECORDS(ParamPanel2)

    void ParamPanel2::SetParamInfoColor(const Person& person)
    {
        constexpr Color broken{1, 0, 0}, withoutModules{1, 0, 1};
        // ParamType starts as null and must be set before this is called.
        const auto type = ParamType->Type;
        // This relies on the body parts lying side by side in EParamType, from ChestHp to
        // LeftLegHp.
        if (type >= EParamType::ChestHp && type <= EParamType::LeftLegHp)
        {
            // Damage to the part outranks damage to its modules. A whole part takes the colour of
            // the name, which also clears an earlier warning.
            if (const auto* part = person.CombatProfile->GetArmorPart(EnumsExtensions::ToArmorPartNames(type)))
                PlayerValue->Color = part->IsDamaged ? broken : part->IsModulesDamaged ? withoutModules : Name->Color;
        }
        else if (type == EParamType::EnergyDamage || type == EParamType::MeleeEnergyDamage ||
                 type == EParamType::RangeEnergyDamage)
            Name->Content = TextLocalExt::Name(type) + " " +
                            Common::Font::InColor(person.GetHand(EHand::Right).Energy.V, Common::Font::EnergyDamage);
    }
}
