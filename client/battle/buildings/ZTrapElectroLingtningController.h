#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // A ball of lightning that waits over its trap, hunts the first enemy who comes near, and strikes him once.
    struct ZTrapElectroLingtningController final : Component
    {
        float Speed = 2;
        float Damage = 15;      // of a trap that has no weapon of its own
        float MoveRange = 0.5f; // from which it strikes
        Link<Person> Caster;    // the trap
        Link<Person> Enemy;
        int Slot = 0; // among the trap's balls, which keep apart

        FIELDS_AFTER(Component, Speed, Damage, MoveRange)

        void OnStart() override;
        void OnFrame() override;

    private:
        void ChooseEnemy();
        void Strike();

        float nextLook_ = 0; // engine time
        float giveUp_ = 0;   // the same; 0 before its first hunt
    };
}
