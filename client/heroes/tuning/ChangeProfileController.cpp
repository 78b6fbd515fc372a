/*
 * Shows the attributes of one fighter, a section at a time, and writes the edited ones back into
 * his combat profile. Show filters the attributes by section and gives each a pooled
 * AttributeSlot. Apply gathers what has changed into edits_, then overwrites the profile with the
 * whole list, so edits from other sections are applied again too. Turn applies, moves on and shows
 * anew.
 */
#include "client/heroes/tuning/ChangeProfileController.h"

#include <array>
#include <vector>

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/Log.h"
#include "client/ui/LocalText.h"
#include "common/equipment/combat/CombatProfile.h"

namespace Trelvane::Client
{
    RECORDS(ChangeProfileController)

    namespace
    {
        constexpr std::array Titles{"Ближний", "Дальний", "Защита", "Тактика"}; // from the first section on
        constexpr int FirstSection = ToNumber(ChatSectionE::LogsCloseCombat);

        // The same edits go to all four parts that hold attributes.
        void Overwrite(CombatProfile& profile, const std::vector<Ref<IAttribute>>& edits)
        {
            CombatProfile::SetAtributes(edits, profile.Common);
            CombatProfile::SetAtributes(edits, profile.Attack);
            CombatProfile::SetAtributes(edits, profile.RightHand);
            CombatProfile::SetAtributes(edits, profile.LeftHand);
        }
    }

    void ChangeProfileController::Show(Person& person)
    {
        // Opening the window again on the same fighter keeps the edits, but those of one fighter
        // must not reach another.
        if (std::exchange(person_, &person) != &person)
            edits_.clear();
        Show();
    }

    void ChangeProfileController::Show()
    {
        if (!person_)
            return Log::Warning("ChangeProfileController Show person is null");
        SetActive(true);
        auto shown = person_->CombatProfile->GetAllAttributes();
        std::erase_if(shown,
                      [this](const auto& attribute)
                      {
                          // Attributes without a description belong to no section and are left
                          // out.
                          const auto* row = ParamDesc::Find(attribute->GetParamType());
                          return !row || row->MainSection() != chatSection_;
                      });
        Attributes.ShowAll(shown, *SlotPrefab, *Root,
                           [](const auto& attribute, AttributeSlot& row) { row.Show(attribute); });
        Title->Content = LocalText::Get(Titles[static_cast<size_t>(ToNumber(chatSection_) - FirstSection)]);
    }

    void ChangeProfileController::Apply()
    {
        if (!person_)
            return;
        Attributes.ForAllActive(
            [this](AttributeSlot& row)
            {
                const auto number = std::dynamic_pointer_cast<Atribute>(row.Atr);
                // A copy of the values, because ChangeData writes into the very object that number
                // points to.
                const auto before = number ? *number : Atribute();
                row.ChangeData();
                // What is stored is a copy, so later changes in the profile do not alter it.
                // Attributes of another kind than Atribute are changed in place but not
                // remembered.
                if (number && (number->V != before.V || number->P != before.P))
                    edits_.insert(edits_.begin(), MakeRef<Atribute>(*number));
            });
        const auto profile = person_->CombatProfile;
        Overwrite(*profile, edits_);
        person_->InitCastProfile(profile, -1);
        Overwrite(*profile, edits_); // that of a hero under buffs has been calculated anew
    }

    void ChangeProfileController::Turn(int sections)
    {
        constexpr int Count = Titles.size();
        // The rows still hold the old section here. Show refills them, and what had been typed
        // would be lost.
        Apply();
        // Adding Count keeps a step back from going below zero: from section 0, (0 - 1 + 4) % 4 is
        // 3, and from section 3 a step forward gives 0. The four sections have to be consecutive
        // numbers.
        chatSection_ = static_cast<ChatSectionE>(FirstSection +
                                                 (ToNumber(chatSection_) - FirstSection + sections + Count) % Count);
        Show();
    }
}
