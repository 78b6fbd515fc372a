#pragma once

#include "client/battle/buffs/UndoingBuff.h"
#include "common/equipment/combat/EParamType.h"
#include "platform/objects/Link.h"

namespace Trelvane::Common
{
    struct Hand;
}

namespace Trelvane::Client
{
    // A buff that remembers who cast it on whom. Either may be gone before it ends.
    struct SpecialBuff : UndoingBuff, IBuffCondition, IBuffSpecial, ISpecTag
    {
        Link<Person> Caster, Target;

        void AddToPerson(Person& target, Person* caster) override; // without a caster the target is
        bool OnCondition(Person&, Person* target) override { return target; }

        Hand& CasterHand() const;
        void AddAttackToCaster(float coef); // until it ends

        // The target's saving throw: true when it is saved.
        bool CheckSpas(EParamType castet, EParamType target, bool removeOnCheck);
    };

    struct BuffSelf : SpecialBuff
    {
    };

    // For an enemy in front of the caster.
    struct BuffToEnemy : SpecialBuff
    {
        float ViewRadius = 180; // degrees

        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
        bool OnCondition(Person& caster, Person* target) override;
    };

    // For an enemy within reach of a blow.
    struct BuffMeleeArea : SpecialBuff
    {
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
        bool OnCondition(Person& caster, Person* target) override;
    };
}
