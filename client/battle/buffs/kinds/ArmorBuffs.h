#pragma once

#include "client/battle/buffs/SpecialBuff.h"

namespace Trelvane::Client
{
    // The abilities of an armour's material: each a strength with its price.

    // Shields come back faster, and drain faster.
    struct ArmorBuffMetall : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Quicker in every way, and hurt more.
    struct ArmorBuffPlastik : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Every hit loses a little, but a critical one hurts more.
    struct ArmorBuffCristall : BuffSelf
    {
        float Armor = 0; // hit points off each hit

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Heals twice as fast, and loses twice the energy.
    struct ArmorMetallPlastik : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Heavier, and a part of every blow goes back to who dealt it.
    struct ArmorBuffMetallCristal : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Every hit lands on the soundest part.
    struct ArmorCristallPlastik : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };
}
