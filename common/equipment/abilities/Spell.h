#pragma once

#include <span>
#include <string>

#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/abilities/ESpellTarget.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Common
{
    // How an ability acts in battle.
    struct Spell
    {
        EAbility Id = EAbility::None;
        EBuff Buff = EBuff::None;
        ESpellTarget Target = ESpellTarget::None;
        EAbilityEnergy Energy = EAbilityEnergy::Rage;
        int EnergyCost = 30;
        ESpellCondition Condition = ESpellCondition::HasEnergy;
        float CastTime = 3;
        float BreakDamage = 5; // that breaks the cast
        std::string Animation;
        EVisualEffect CastEffect = EVisualEffect::None;
        bool NoEffect = false;
        float Distance = 0;
        float Value = 0;
        float Time = 3; // seconds that the effect lasts
        float Radius = 0;
        float Interval = 0; // seconds between ticks

        Spell() = default;
        explicit Spell(std::span<const std::string> row);

        std::string ToCsv() const;
        std::string ToString() const; // as JSON, with the names of members
    };
}
