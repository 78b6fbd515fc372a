#pragma once

#include <span>
#include <vector>

#include "client/battle/units/TargetDescription.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct WeaponParameters;

    // The enemies that a unit knows of. One is its main target, and usually the first.
    struct TargetsList final : Component
    {
        FIELDS_AFTER(Component)

        const std::vector<TargetDescription>& Targets() const { return targets_; }
        TargetDescription* MainTarget(); // until the list changes; who keeps it longer keeps a copy
        Person* MainPerson() const;
        const std::vector<Link<Person>>& Hunters(); // whose main target its own unit is
        bool Contains(const Person& person) const;

        bool AddTarget(const Person& me, Person* target); // neither the dead, nor friends, nor anybody twice
        void Append(const TargetDescription& target, bool isMain);
        void SetMainTarget(const Person& attacker, Person& target, float distance, bool isRange); // him alone
        void SetMainTarget(const Person& attacker, Person* target);
        void MoveMainTargetTo0();
        void SetPriorityMainTarget(std::span<const EPersonTarget> priority);
        void Remove(const Person& person); // with the main target go all
        void Clear();
        // Who fails the test may not be shot at.
        template <class Test>
        void KeepRangeOnly(Test test)
        {
            RemoveMissing();
            for (auto& target : targets_)
                target.AllowRangeAttack = target.AllowRangeAttack && test(*target.Person);
        }

        EAttackType GetAttackType(std::span<const Link<WeaponParameters>> parameters) const;
        std::vector<Link<Person>> GetTargetsByAttackType(EAttackType kind);
        Person* GetTargetByAttackType(EAttackType kind); // or one within reach of a blow
        std::string ToString() const;

    private:
        int IndexOf(const Person* person) const;
        void SetMain(int index);
        void RemoveMissing();

        std::vector<TargetDescription> targets_;
        int main_ = -1;
        Link<Person> owner_;
        Link<TargetsList> hunted_; // that of the main target
        std::vector<Link<Person>> hunters_;
    };
}
