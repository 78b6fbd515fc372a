#pragma once

#include "common/equipment/modules/BaseElementType.h"
#include "common/terra/buildings/Building.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One element in the table.
    struct ElementButtonController : Component
    {
        EElementStructure ElementType{};
        EElementColor ColorType{};
        std::string ElementId;
        Required<Text> Count, Percent;
        Required<Platform::Button> Button;
        Required<Image> Picture;

        FIELDS_AFTER(Component, ElementType, ColorType, Count, Percent, Button, Picture)

        void Init(); // finds its element, and shows how many the player has
    };

    // The table of elements, and buying and selling one.
    struct ElementsUIController : Component
    {
        enum class ViewE
        {
            Minimum,
            Full,
            Flag // one is chosen for a flag that has landed
        };

        ViewE CurrentView = ViewE::Minimum;
        Ref<Building> Flag;
        Required<Object> MinViewRoot, FullViewRoot, FlagView, TradeRoot, Root;
        Required<Text> ElementDescriptionText, TrigerDescriptionText;
        Required<Image> CrystalImage, ColorImage;
        Required<Text> DurabilityValue, AnomalityValue, MaterialValue, WeightValue;
        Required<Text> LevelText; // from which he may buy it

        FIELDS_AFTER(Component, MinViewRoot, FullViewRoot, FlagView, TradeRoot, Root, ElementDescriptionText,
                     TrigerDescriptionText, CrystalImage, ColorImage, DurabilityValue, AnomalityValue, MaterialValue,
                     WeightValue, LevelText)
        OPERATIONS(&ElementsUIController::OnCloseElementFullViewButtonClick)

        void UpdateElementsView();
        void UpdateElementsDiscount(); // of his flags
        void SwitchView(ViewE view, bool resetValue);
        void OnSelectCell(const std::string& id);
        void ShowForFlag(const Ref<Building>& flag);
        void OnCloseElementFullViewButtonClick() { SwitchView(ViewE::Minimum, true); }

        void OnEnable() override;
        void OnDisable() override { CurrentView = ViewE::Minimum; }

    private:
        std::vector<ElementButtonController*> Cells() const;
        void ShowFullElementInfo(bool resetValue);
        void OnBuyButtonClick(int count); // below 0 sells

        const BaseElementType* _element = nullptr;
    };
}
