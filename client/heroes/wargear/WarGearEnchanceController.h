#pragma once

#include <string>

#include "client/heroes/wargear/EnchanceAnimController.h"
#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/protocol/results/EnchatInfoResult.h"
#include "platform/interface/Button.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Feeds an item elements of one kind. It shows what an attempt would bring and what it risks; the server rolls it.
    struct WarGearEnchanceController : Component
    {
        Required<EnchanceAnimController> EnchanceAnimation;
        Required<Object> Forge; // where that plays
        Required<Button> EnchatButton, KeyButton, BackButton, BuyElementsButton;
        std::vector<Ref<Sprite>> ButtonsSprite; // the faces of the first, by the item's rarity
        Required<Platform::Slider> Slider;
        Required<Text> EnchatElementsCount, EnchatChanceToBroke, EnchatPercentBefore, EnchatPercentAfter;
        Required<Text> StatName, DamageBefore, DamageAfter, EnchantInfoText;
        Required<Object> EnchantInfoFon, KeyImage, ElementsRoot;
        Required<TwoTextImageController> ElementPrefab;

        FIELDS_AFTER(Component, EnchanceAnimation, Forge, EnchatButton, KeyButton, BackButton, BuyElementsButton,
                     ButtonsSprite, Slider, EnchatElementsCount, EnchatChanceToBroke, EnchatPercentBefore,
                     EnchatPercentAfter, StatName, DamageBefore, DamageAfter, EnchantInfoText, EnchantInfoFon, KeyImage,
                     ElementsRoot, ElementPrefab)
        OPERATIONS(&WarGearEnchanceController::Enchance, &WarGearEnchanceController::OnDragMoveSlider)

        Ref<BaseEquipment> SelectedItem;
        std::string SelectedElement; // its id
        bool IsKey = false;          // a key protects the attempt

        void ShowEnchatWindow(const Ref<BaseEquipment>& item);
        void ShowEnchat();
        void UseKey(bool use);
        void OnDragMoveSlider(bool up);
        void Enchance();

        // What an attempt risks. More than so many elements at once are too much.
        void ShowEnchatInfo(int held, const EnchatInfoResult& forecast, int mostAtOnce = 0);
        static std::string GetResultText(const EnchatInfoResult& result, const BaseEquipment& item);

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        void Refresh();
        void ShowElements();
        void FillItemsElements(const std::vector<Ref<BaseElement>>& held);
        void SetFocusToSelectedElement();
        void OnElementSelect(const std::string& elementId);
        void ShowMainValue(const EnchatInfoResult& forecast);
        void ShowInfoText(const std::string& info);
        void OnKeyClick();
        void OnEnchant(const EnchatInfoResult& result);

        PoolInstancer<Ref<BaseElement>, TwoTextImageController> elements_;
        Link<EnchanceAnimController> animation_;
        float resultUntil_ = 0; // so long no hint replaces the result
    };
}
