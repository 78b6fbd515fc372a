#pragma once

#include <memory>

#include "base/Event.h"
#include "common/equipment/abilities/ESpellTarget.h"
#include "common/equipment/combat/EAttackType.h"

namespace Trelvane::Client
{
    struct Person;

    // What a buff does: laid on a unit once, and taken back once. Handlers that it has joined events with go with it.
    struct IBuff : Subscriber, std::enable_shared_from_this<IBuff>
    {
        virtual ~IBuff() = default;

        virtual void AddToPerson(Person& target, Person* caster) = 0; // only a Fast buff may lack a caster
        virtual void RemoveFromPerson(Person& person) = 0;
        virtual ESpellTarget PriorTarget() const { return ESpellTarget::Self; } // whom to cast it at
    };

    // Tells of its end; its visual effects wait for that.
    struct IBuffCollback
    {
        Event<> OnRemoveCollback;

        virtual ~IBuffCollback() = default;
    };

    // Lays its change on again after the unit's profile was calculated anew.
    struct IBuffOnValues
    {
        virtual ~IBuffOnValues() = default;
        virtual void OnInitProfile(Person& target) = 0;
    };

    // May refuse to be cast.
    struct IBuffCondition
    {
        virtual ~IBuffCondition() = default;
        virtual bool OnCondition(Person& caster, Person* target) = 0;
    };

    // Comes from the weapon in one of the caster's hands, which is set before it is added.
    struct IBuffSpecial
    {
        EHand CasterEHand = EHand::Right;

        virtual ~IBuffSpecial() = default;
    };

    // Marks the buffs of equipment.
    struct ISpecTag
    {
        virtual ~ISpecTag() = default;
    };
}
