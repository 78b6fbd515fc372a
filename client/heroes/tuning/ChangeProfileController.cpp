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
    }

    void ChangeProfileController::Show(Person& person)
    {
        person_ = &person;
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
        std::vector<Ref<IAttribute>> changed;
        Attributes.ForAllActive([&](AttributeSlot& row) { changed.push_back(row.ChangeData()); });
        const auto profile = person_->CombatProfile;
        Common::CombatProfile::SetAtributes(changed, profile->Common);
        Common::CombatProfile::SetAtributes(changed, profile->Attack);
        Common::CombatProfile::SetAtributes(changed, profile->RightHand);
        Common::CombatProfile::SetAtributes(changed, profile->LeftHand);
        person_->InitCastProfile(profile, -1);
    }

    void ChangeProfileController::Turn(int sections)
    {
        constexpr int Count = Titles.size();
        Apply();
        chatSection_ = static_cast<ChatSectionE>(FirstSection +
                                                 (ToNumber(chatSection_) - FirstSection + sections + Count) % Count);
        Show();
    }
}
