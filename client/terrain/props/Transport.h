#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // The chariot that a fighter rides.
    struct Transport final : Component
    {
        int StoppingDist = 1;
        int MovementBonus = 2;
        int AutonomyBonus = 2;
        int ArmorBonus = 25;
        int ChargeBonus = 20;
        bool AutoBtaking = false;
        float Acceleration = 10;
        int RotateSpeed = 100;
        float Offset = 0.3F; // below its rider

        FIELDS_AFTER(Component, StoppingDist, MovementBonus, AutonomyBonus, ArmorBonus, ChargeBonus, AutoBtaking,
                     Acceleration, RotateSpeed, Offset)

        static Transport* Create(Person& person);
        void Enter(Person& person);
        void GetOut();
        void Explode(); // the rider gets out, and it is gone

    private:
        Link<Person> person_;
    };
}
