#pragma once

#include "common/equipment/BaseItem.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/EElementColor.h"

namespace Trelvane::Common
{
    // A kind of element: the material that items are forged and enchanted with.
    struct BaseElementType : BaseItem
    {
        float Weight = 0;
        float Anomality = 0;
        float Durability = 0;
        EElementCategory CategoryType = EElementCategory::First;
        ETrigger Trigger = ETrigger::None; // only this kind brings it
        EElementState ElementStateType = EElementState::NeutralSleep;
        uint8_t Power = 0;
        int DamageZone = 0;
        int Blue = 0;
        int Red = 0;
        int Yellow = 0;
        EElementColor ColorType = EElementColor::Blue;
        EElementStructure Type = EElementStructure::Metall;

        FIELDS_AFTER(BaseItem, Weight, Anomality, Durability, CategoryType, Trigger, ElementStateType, Power,
                     DamageZone, Blue, Red, Yellow, ColorType, Type)

        int MaxPrice() const { return Price * 3; }
        float MinPrice() const { return static_cast<float>(Price) * 0.2f; }
        void SetName(); // structure and colour; also the id and the picture
        BaseElement GetNewElement(int quantity) const;
        std::string ToString() const override { return Name + ": (" + _id + ")"; }
    };
}
