#pragma once

#include <string>

#include "common/equipment/combat/EAttackType.h"
#include "platform/objects/Link.h"

namespace Trelvane::Client
{
    struct Person;

    // An enemy that a unit knows of, and how it can attack him from where it stood when it last looked.
    struct TargetDescription
    {
        bool AllowMeleeAttack = false;
        bool AllowRangeAttack = false;
        bool AllowMagicAttack = false;
        Link<Client::Person> Person;
        float MeleeDistance = 0;
        float RangeDistance = 0;
        float MagicDistance = 0;

        TargetDescription(const Client::Person& attacker, Client::Person& target, float distance, bool isRange);
        TargetDescription(Client::Person& target, bool allow);

        void UpdateTargetDescription(const Client::Person& attacker, float distance, bool range);
        bool AllowAnyAttack() const { return AllowMeleeAttack || AllowRangeAttack || AllowMagicAttack; }
        bool IsPresent() const; // neither gone nor dead
        bool Allows(EAttackType kind) const;
        std::string ToString() const;
    };
}
