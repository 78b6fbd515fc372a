#pragma once

#include <string>

#include "client/heroes/items/ArmorItem.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/heroes/items/OverviewEquipItemNewPanel.h"
#include "common/equipment/BaseEquipment.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // An item that the hero could wear, with what it would do to his power.
    struct OverviewEquipItem : EquipmentShowController
    {
        Required<Text> ItemName, Complect;
        Link<Text> Cp;
        Required<Object> Selector; // it is picked for a merge
        Link<Object> markOnCraft;
        Required<OverviewEquipItemNewPanel> Label;

        FIELDS_AFTER(EquipmentShowController, ItemName, Complect, Cp, Selector, markOnCraft, Label)

        void Show(const ArmorItem& item) override;
        void Show(const Ref<BaseEquipment>& item); // one that he wears

        void ShowGain(int change); // of his power
        void SetSelected(bool isSelected) { Selector->SetActive(isSelected); }
        void ShowLabel(const std::string& text, Color color, bool isClickable);
    };
}
