/*
 * Registers the skill classes as records and gives them one shared text form, which finds the name
 * of the actual class at run time.
 */
#include "common/player/heroes/BaseSkill.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/heroes/CharacteristicsBase.h"
#include "common/player/heroes/Skills.h"

namespace Trelvane::Common
{
    using namespace Skills::Primary;
    using namespace Skills::DamagePotentials;
    using namespace Skills::Secondary;

    RECORDS(CharacteristicItem, CharacteristicsBase, BaseSkill)
    RECORDS(AAccuracy, AAttack, APenetration, DDefense, DInsensitivity, DResistance, MMastery, MMind, MMovement)
    RECORDS(DamagePotentialEnergy, DamagePotentialMelee, DamagePotentialRange)
    RECORDS(TotalDurability, Adaptability, Capabilities, ModulesEfficiency, Willpower, Reinforcement, Weakness,
            CriticalHitPercent, CriticalHitStrength)

    std::string BaseSkill::ToString() const
    {
        // On a polymorphic object typeid yields the derived class, so a skill shows its own name
        // without overriding this method. A class without a record is shown as BaseSkill.
        const auto* record = Record::Find(typeid(*this));
        return fmt::format("{0},Value:{1}", record ? record->ShortName() : "BaseSkill", Val);
    }
}
