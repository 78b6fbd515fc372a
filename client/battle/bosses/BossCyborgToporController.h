#pragma once

#include "platform/objects/Component.h"
#include "platform/physics/Collider.h"
#include "platform/physics/ContactHandlers.h"
#include "platform/physics/RigidBody.h"

namespace Trelvane::Client
{
    struct Person;

    // An axe in a hand that can be thrown as a body, and hurts whom it meets.
    struct BossCyborgToporController : Component, ITriggerHandler
    {
        Required<Collider> Blade;
        Required<RigidBody> Body;
        bool IsNotInHand = false;

        FIELDS_AFTER(Component, Blade, Body)

        void Activate(bool active);
        void Throw(Person& attacker, const Person& target);
        void Take();

        void OnTriggerEnter(Collider& other) override;

    private:
        Link<Person> attacker_;
        Link<Object> dock_; // the hand
    };
}
