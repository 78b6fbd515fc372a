#pragma once

#include <string>

#include "common/equipment/combat/Atribute.h"
#include "common/equipment/combat/EEnergy.h"

namespace Trelvane::Common
{
    // One of a fighter's three energies in battle, with the shield of the same colour. Both belong to its profile.
    class PersonEnergy
    {
    public:
        static constexpr float Min = -3;
        static constexpr float Max = 100;
        static constexpr float Base = 10; // what fury and morale start a battle with

        bool IsSubZero = false;
        float Timer = 0; // seconds below zero
        EEnergy Type;
        Atribute& Energy;
        Atribute& Shield;

        PersonEnergy(Atribute& shield, Atribute& energy, EEnergy type) : Type(type), Energy(energy), Shield(shield) {}

        // Refills the shield. True once the energy has been below zero for too long.
        bool Update(float deltaTime, float regenShields);
        void Add(float amount);

        float GetProcentToView() const;
        static float GetSubZeroValue(float energytimer); // 0 or 1: a blink that quickens

        std::string ToString() const;
    };
}
