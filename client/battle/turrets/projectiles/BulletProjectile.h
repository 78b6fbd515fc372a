#pragma once

#include <functional>

#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Client
{
    struct Person;

    // The shot of a weapon's special attack: it flies to where its target stood, and acts on the first thing it meets.
    struct BulletProjectile : Component, ITriggerHandler
    {
        std::function<void()> OnEffectAndDamage;
        float Speed = 10;

        FIELDS_AFTER(Component)

        void Init(Person& caster, Person& target, std::function<void()> action, float speed);
        void OnTriggerEnter(Collider& other) override;

    protected:
        void Arrive();

        Link<Person> attacker_, target_;
        bool damaged_ = false;
    };
}
