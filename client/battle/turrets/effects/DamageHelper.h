#pragma once

#include <vector>

#include "base/Event.h"
#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Client
{
    struct Person;

    // A trigger that tells of each unit it touches, once until it is switched on again.
    struct DamageHelper : Component, ITriggerHandler
    {
        Event<DamageHelper&, Person&> Damaged;

        FIELDS_AFTER(Component)

        void OnEnable() override;
        void OnTriggerEnter(Collider& other) override;

    private:
        std::vector<Link<Person>> people_;
    };
}
