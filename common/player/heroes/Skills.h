/*
 * Declares the skills as separate structs, grouped in namespaces, whose default constructors hand
 * BaseSkill fixed values. The structs add no fields of their own, so a skill differs from another
 * only by its type and these values. The macro that writes them is undefined at the end and does
 * not reach files that include this one.
 */
#pragma once

#include "common/player/heroes/BaseSkill.h"

// Every skill is a class of its own, so that it travels under its name.
#define SKILL(Name, ...)                   \
    struct Name : BaseSkill                \
    {                                      \
        Name() : BaseSkill(__VA_ARGS__) {} \
        FIELDS_AFTER(BaseSkill)            \
    };

namespace Trelvane::Common::Skills::Primary
{
    // Three skills for each of the three sections. They pass only group and section and leave the
    // numbers to BaseSkill.
    SKILL(AAccuracy, ESkillGroup::Primary, ESkillSection::AttackSection)
    SKILL(AAttack, ESkillGroup::Primary, ESkillSection::AttackSection)
    SKILL(APenetration, ESkillGroup::Primary, ESkillSection::AttackSection)
    SKILL(DDefense, ESkillGroup::Primary, ESkillSection::DefenceSection)
    SKILL(DInsensitivity, ESkillGroup::Primary, ESkillSection::DefenceSection)
    SKILL(DResistance, ESkillGroup::Primary, ESkillSection::DefenceSection)
    SKILL(MMastery, ESkillGroup::Primary, ESkillSection::MasterySection)
    SKILL(MMind, ESkillGroup::Primary, ESkillSection::MasterySection)
    SKILL(MMovement, ESkillGroup::Primary, ESkillSection::MasterySection)
}

namespace Trelvane::Common::Skills::DamagePotentials
{
    // The arguments go by position, so the two numbers of a row must not be swapped.
    SKILL(DamagePotentialEnergy, ESkillGroup::Secondary1, ESkillSection::AttackSection, 150, 6)
    SKILL(DamagePotentialMelee, ESkillGroup::Secondary1, ESkillSection::AttackSection, 200, 25)
    SKILL(DamagePotentialRange, ESkillGroup::Secondary1, ESkillSection::AttackSection, 200, 8)
}

namespace Trelvane::Common::Skills::Secondary
{
    // Reinforcement and Weakness give no numbers, and the two critical skills pass 0, 0 only to
    // reach the argument after them.
    SKILL(TotalDurability, ESkillGroup::Secondary1, ESkillSection::DefenceSection, 300, 10)
    SKILL(Adaptability, ESkillGroup::Secondary1, ESkillSection::MasterySection, 200, 25)
    SKILL(Capabilities, ESkillGroup::Secondary1, ESkillSection::MasterySection, 200, 25)
    SKILL(ModulesEfficiency, ESkillGroup::Secondary1, ESkillSection::MasterySection, 200, 25)
    SKILL(Willpower, ESkillGroup::Secondary1, ESkillSection::MasterySection, 200, 25)
    SKILL(Reinforcement, ESkillGroup::Secondary1, ESkillSection::MasterySection)
    SKILL(Weakness, ESkillGroup::Secondary1, ESkillSection::MasterySection)
    SKILL(CriticalHitPercent, ESkillGroup::Secondary2, ESkillSection::MasterySection, 0, 0, 50)
    SKILL(CriticalHitStrength, ESkillGroup::Secondary2, ESkillSection::MasterySection, 0, 0, 30)
}

#undef SKILL
