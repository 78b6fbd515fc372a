#pragma once

#include "client/battle/buffs/SpecialBuff.h"

namespace Trelvane::Client
{
    // The special attacks that move a unit, or keep it from being moved.

    // Throws an enemy back, and hurts him unless he is saved.
    struct WeaponBuffTelekines : BuffMeleeArea
    {
        float MassLimit = 2000; // who weighs so much stays

        void AddToPerson(Person& target, Person* caster) override;
        bool OnCondition(Person&, Person* target) override { return target; }

    protected:
        virtual void DoKick(Person& target, Person& caster);
    };

    // Throws off everything that is close around the caster.
    struct WeaponDiscardAll : WeaponBuffTelekines
    {
        float Radius = 2;

        WeaponDiscardAll() { MassLimit = 1400; }

        ESpellTarget PriorTarget() const override { return ESpellTarget::Self; }

    protected:
        void DoKick(Person& target, Person& caster) override;
    };

    // He stands where he is, whatever pushes him, with more armour.
    struct WeaponBuffBecomeWall : BuffSelf, IBuffOnValues
    {
        static constexpr float Armorbones = 15;

        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        BaseValueBonus bonus_;
    };

    // The caster pulls himself to an enemy and clings to him.
    struct WeaponBuffParasite : BuffToEnemy
    {
        void AddToPerson(Person& target, Person* caster) override;

    private:
        Routine Cling();
    };
}
