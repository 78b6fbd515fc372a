#pragma once

#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct CalcResult2;
    struct Person;

    // A unit's blows: charges between swings, and swings at all whom it reaches.
    struct MeleeCombatType final : Component
    {
        float Charge = 0; // seconds since the last swing
        bool FullCharge = true;
        bool IsChargeSetted = true; // half way: it can strike back
        int InitiativeBonus = 0;    // in a swing at several

        FIELDS_AFTER(Component)

        float MaxCharge() const;
        void ResetCharge();
        void MeleeAttack();
        Ref<CalcResult2> CheckTargetForMeleeAttack(Person& player, Person& target);

        void OnWake() override;
        void OnFrame() override;

    private:
        void SettleGroup();

        Link<Person> player_;
        std::vector<Ref<CalcResult2>> calcResults2_; // of the present swing
    };
}
