#pragma once

#include <functional>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // The shot of a weapon's special attack: it flies to where its target stood, and acts there or at the first thing
    // in its way.
    struct BulletProjectile : Component
    {
        std::function<void()> OnEffectAndDamage;
        float Speed = 10;

        FIELDS_AFTER(Component)

        void Init(Person& caster, Person& target, std::function<void()> action, float speed);

        void OnFrame() override;

    protected:
        Link<Person> attacker_, target_;
        bool damaged_ = false;

    private:
        Vector3 aim_;
    };
}
