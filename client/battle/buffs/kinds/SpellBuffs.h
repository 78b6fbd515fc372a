#pragma once

#include "client/battle/buffs/kinds/AreaBuffs.h"

namespace Trelvane::Client
{
    // The attacks of bosses and special mobs. Once cast they run their course, whatever becomes of the buff.

    // The captain's: a sheet of fire ahead of him.
    struct BuffCapitanFireSlash : HostileBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // The flea's: a spray of acid at the end of its range.
    struct BuffFleaAcid : UndoingBuff
    {
        explicit BuffFleaAcid(ESpellTarget target) : target_(target) {}

        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return target_; }

    private:
        ESpellTarget target_;
    };

    // Eggs that hatch into flies beside the target.
    struct BuffSharpSwarm : HostileBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    struct BuffIronconeLaserBeam : HostileBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    struct BuffIronconeDomeAttack : HostileBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // With these the boss's own controller acts, when the cast ends.
    struct BuffIronconeSpecial : HostileBuff
    {
        void AddToPerson(Person&, Person*) override {}
    };

    struct BuffPirateRisen : UndoingBuff
    {
        void AddToPerson(Person&, Person*) override {}
        ESpellTarget PriorTarget() const override { return ESpellTarget::None; }
    };

    struct BuffPirateHeal : BuffPirateRisen
    {
    };
}
