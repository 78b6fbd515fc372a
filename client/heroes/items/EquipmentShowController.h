#pragma once

#include <limits>

#include "client/heroes/items/ArmorItem.h"
#include "client/heroes/items/ItemRarityAnimController.h"
#include "common/equipment/BaseEquipment.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // What all views of an item have: its picture, its price, and the flow that marks the chosen one.
    struct EquipmentShowController : Component
    {
        // Pieces that are younger lie beyond the places of the inventory.
        static inline int OverDate = std::numeric_limits<int>::max();

        Ref<BaseEquipment> Item; // none in an empty place
        Required<Text> Gold;
        Required<Image> ItemIcon;
        Required<Platform::Button> Button;
        Link<ItemRarityAnimController> RarityAnimController;
        Link<Image> RarityFrame;
        float FlowOneDirectionTime = 0; // seconds; 0: the picture stands still
        Required<Rectangle> FlowRect;

        FIELDS_AFTER(Component, Gold, ItemIcon, Button, RarityAnimController, RarityFrame, FlowOneDirectionTime,
                     FlowRect)

        virtual void Show(const ArmorItem& item) = 0;
        virtual void StartFlow();
        virtual void StopFlow();

        void ShowImage(const Ref<BaseEquipment>& item);

        // A weapon that a player has made.
        static bool IsCrafted(const BaseEquipment* item);

    private:
        void StartFlowTween();

        Tween sweep_;
    };
}
