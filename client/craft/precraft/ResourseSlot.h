#pragma once

#include "client/craft/precraft/s_UIPreCraft.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // A place for the recipe, or for one of its elements or perks. A tap on an empty one opens the list to choose from,
    // one on a filled one empties it. On a board that is begun that costs gold, so the first tap only names the price.
    struct ResourseSlot : Component
    {
        static constexpr int ElementRemoval = 1000, PerkRemoval = 300; // gold

        SlotType CurType = SlotType::Element;
        Required<Image> Frame, Slot; // the second is the picture of what it holds
        Required<Object> Plus, krest;
        Required<Text> price, Caption, Lock;

        Ref<const IEntity> ElementOn; // without a name where a begun board had left the slot free
        bool IsSelect = false;        // the price is shown

        FIELDS_AFTER(Component, CurType, Frame, Slot, Plus, krest, price, Caption, Lock)
        OPERATIONS(&ResourseSlot::DeleteSlotButton)

        void SetType(SlotType type);
        void PutSlot(Ref<const IEntity> element, const Ref<Sprite>& picture, const std::string& caption = "");
        void DestroySlot(); // the recipe keeps what it held
        void DeleteSlotButton();
        void RotatePlus(bool isTurning);

    private:
        void OpenList() const;
        void DeleteSlot();
        int RemovalPrice() const;

        Tween turning_;
    };
}
