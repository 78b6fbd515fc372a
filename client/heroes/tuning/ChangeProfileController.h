/*
 * Holds the fighter being tuned, the section in view and the edits made so far. They outlive the
 * closing of the window, as Close only hides it.
 */
#pragma once

#include "client/battle/units/params/ParamDesc.h"
#include "client/heroes/tuning/AttributeSlot.h"
#include "client/ui/PoolInstancer.h"
#include "common/equipment/combat/IAttribute.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;
    // The developer's window on the combat profile of a fighter. What he changes lasts as long as that fighter.
    struct ChangeProfileController : Component
    {
        Required<Text> Title;
        Required<Object> Root;
        Required<AttributeSlot> SlotPrefab;

        FIELDS_AFTER(Component, Title, Root, SlotPrefab)
        OPERATIONS(&ChangeProfileController::Apply, &ChangeProfileController::Close, &ChangeProfileController::Swich,
                   &ChangeProfileController::SwichLeft)

        PoolInstancer<Ref<IAttribute>, AttributeSlot> Attributes;

        void Show(Person& person);
        // Fills the window again for the fighter already set. Without one it only logs a warning.
        void Show();
        void Apply();
        // Does not apply: text typed since the last Apply or change of section has not reached the
        // profile.
        void Close() { SetActive(false); }
        void Swich() { Turn(1); }
        void SwichLeft() { Turn(-1); }

    private:
        // Takes one step forward or back and goes round at the ends.
        void Turn(int sections);

        Link<Person> person_;
        std::vector<Ref<IAttribute>> edits_; // copies, the latest first
        ChatSectionE chatSection_ = ChatSectionE::LogsCloseCombat;
    };
}
