/*
 * Holds the table that says under which sections, in what format and with what rounding each
 * parameter is shown. The table is built at the first request and not changed afterwards; Find
 * searches it, and Name puts a parameter's text and its coloured sign together. The order of the
 * calls that fill it is the order of the rows, so moving a line here moves a row in the panels.
 */
#include "client/battle/units/params/ParamDesc.h"

#include "common/equipment/weapons/Font.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    namespace
    {
        std::vector<ParamDesc> InitAllParamDesc()
        {
            using P = EParamType;
            constexpr auto main = ChatSectionE::LogsMainStats, close = ChatSectionE::LogsCloseCombat,
                           range = ChatSectionE::LogsRangeCombat, defence = ChatSectionE::LogsDefence,
                           tactics = ChatSectionE::LogsTactics;
            std::vector<ParamDesc> all;
            // Gives each of the types a row of its own with the same sections, format and
            // rounding. MainSection takes the last of the sections, so their order matters and the
            // list must not be empty.
            const auto add =
                [&all](std::vector<P> types, const char* format, int round, std::vector<ChatSectionE> sections)
            {
                for (const auto type : types)
                    all.push_back({type, sections, format, round});
            };
            // The three types must come in the order fire, ice, electro, since the place in the
            // call decides the colour of the sign. Rows made by add keep EEnergy::None.
            const auto addEnergies = [&all](P fire, P ice, P electro, const char* format, ChatSectionE section)
            {
                all.push_back({fire, {section}, format, 0, EEnergy::Fire});
                all.push_back({ice, {section}, format, 0, EEnergy::Ice});
                all.push_back({electro, {section}, format, 0, EEnergy::Electro});
            };

            add({P::CombatPotential}, "#", 0, {main});
            // This row belongs to two sections, and defence is its main one because it stands
            // last.
            add({P::TotalDurability}, "#", 0, {main, defence});
            add({P::MeleeAttack}, "F0", 0, {main, close});
            add({P::MeleeDamage}, "#", 0, {main, close});
            add({P::RangeMagicAttack}, "F0", 0, {main, range});
            add({P::RangeDamage}, "#", 0, {main, range});
            // One call makes three rows here, in the order of the list.
            add({P::MeleeDefence, P::RangeDefence, P::MagicDefence}, "F0", 0, {main, defence});
            // These stand under the main stats alone, so that is their main section too; the
            // shields further down go to defence in the same way.
            addEnergies(P::FuryEnergy, P::MoraleEnergy, P::VitalityEnergy, "F0", main);
            add({P::CommonRegenEnergy}, "F1", 1, {main});
            add({P::SpellForce}, "F0", 0, {main});
            add({P::BonusXP, P::CommonXp}, "#", 0, {main});

            // From here on each row has a single section, which is therefore its main one as well.
            add({P::MeleeCriticalDamage}, "#", 0, {close});
            add({P::MeleeEnergyDamage}, "f1", 0, {close});
            add({P::MeleeMaxTargets}, "#", 0, {close});
            add({P::MeleeAttackSpeed}, "F2", 2, {close});
            add({P::MeleeAttackArea, P::MeleeAttackDistance}, "F1", 1, {close});

            add({P::RangeCriticalDamage}, "#", 0, {range});
            add({P::RangeEnergyDamage}, "f1", 0, {range});
            add({P::RangeDamageRadius}, "F1", 1, {range});
            add({P::RangeRicoshet}, "#", 0, {range});
            add({P::RangeAttackSpeed}, "F2", 2, {range});
            add({P::RangeHolder, P::RangeAttackRange}, "#", 0, {range});
            add({P::RangeAccuracy}, "F2", 2, {range});
            add({P::RangeShotsInLine}, "#", 0, {range});
            add({P::RangeReloading}, "#", 1, {range});
            add({P::RangeBulletVelocity, P::RangePereskok}, "#", 0, {range});

            add({P::CommonRegen}, "F1", 1, {defence});
            // Filed under close combat though it stands among the rows of defence, which makes it
            // the last row of close combat.
            add({P::AttackAngle}, "#", 0, {close});
            add({P::ArmorType, P::ArmorStructure}, "", 0, {defence});
            add({P::ActiveModules, P::ChestHp, P::BackHp, P::RightArmHp, P::LeftArmHp, P::RightLegHp, P::LeftLegHp},
                "#", 0, {defence});
            addEnergies(P::FireShield, P::IceShield, P::ElectricityShield, "#", defence);
            add({P::MeleeArmor, P::RangeArmor, P::MagicArmor}, "#", 0, {defence});
            add({P::KineticEvasion, P::AbilityEvasion, P::DeathEvasion}, "#", 2, {defence});

            add({P::TotalAnomaly, P::TotalWeight, P::Color, P::ActiveTriggers, P::ActiveAttributes, P::ActiveComplects},
                "#", 0, {tactics});
            add({P::CommonAutonomy}, "F1", 1, {tactics});
            add({P::CommonRotationSpeed}, "F0", 0, {tactics});
            add({P::BodyVision, P::BodyMovement}, "F1", 1, {tactics});
            add({P::MindImmunity, P::BodyCharge, P::MindInitiative, P::MindStamina, P::StavkaWeakness,
                 P::StavkaCritical, P::StavkaExtension, P::StavkaDodge, P::StavkaReversal, P::StavkaRefill},
                "#", 0, {tactics});
            return all;
        }
    }

    std::string ParamDesc::Name() const
    {
        // A symbol of "-" means that the type has no sign, and the name then stands alone, without
        // a trailing space.
        const auto sign = Common::Font::GetSymbol(Type);
        const auto name = TextLocalExt::Name(Type);
        return sign == "-" ? name : name + " " + Common::Font::InColor(Energy, sign);
    }

    const std::vector<ParamDesc>& ParamDesc::AllSimpleParamDesc()
    {
        // A local static is built once, at the first call, even if several threads come at the
        // same time. Since the vector is const, the pointers that Find gives out stay valid while
        // the program runs.
        static const auto all = InitAllParamDesc();
        return all;
    }

    const ParamDesc* ParamDesc::Find(EParamType type)
    {
        // Goes through the rows from the top and gives the first match. A type that no call above
        // lists gives null, so the caller has to test the result.
        const auto found = std::ranges::find(AllSimpleParamDesc(), type, &ParamDesc::Type);
        return found == AllSimpleParamDesc().end() ? nullptr : &*found;
    }
}
