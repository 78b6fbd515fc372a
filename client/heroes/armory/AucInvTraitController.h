#pragma once

#include <string>
#include <vector>

#include "client/heroes/armory/ArmoryTraits.h"
#include "platform/interface/Text.h"
#include "platform/interface/Toggle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The switch of a trait. It is on while all of the trait's filters are in force.
    struct AucInvTraitController : Component
    {
        Required<Toggle> SelfToggle;
        Required<Text> MainText, CountText;

        FIELDS_AFTER(Component, SelfToggle, MainText, CountText)
        OPERATIONS(&AucInvTraitController::OnToggleChange)

        void Show(const Trait& trait, bool isAuction);
        void OnToggleChange(bool isOn);

    private:
        void AddToFilters();

        std::vector<std::string> filters_;
    };
}
