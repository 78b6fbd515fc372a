#pragma once

#include "client/battle/buffs/SpecialBuff.h"

namespace Trelvane::Client
{
    // The target runs from the caster and does not fight, until it is hurt. Who has no brain only cannot attack.
    struct BuffFear : SpecialBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
        bool OnCondition(Person&, Person*) override { return true; }

    private:
        void Flee(Person& target);
    };

    // A second of helplessness, which also takes all buffs off.
    struct BuffStun : BuffToEnemy
    {
        void AddToPerson(Person& target, Person* caster) override;
    };
}
