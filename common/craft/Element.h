#pragma once

#include <string>

#include "common/craft/BaseCell.h"
#include "common/equipment/modules/EElementColor.h"

namespace Trelvane::Common
{
    // A crystal on the craft board.
    struct Element : BaseCell
    {
        std::string ID; // of its element type: structure and colour, "SpecialCubeGold"
        bool Interactable = true;
        EElementColor ColorType = EElementColor::Blue;
        EElementStructure Type = EElementStructure::Metall;
        EElementState State = EElementState::NeutralSleep;
        float Durability = 0;
        int Blue = 0;
        int Red = 0;
        int Yellow = 0;
        uint8_t Power = 0; // its weight in the balance of good and evil
        int Weight = 0;
        int Anamality = 0;

        FIELDS_AFTER(BaseCell, ID, Interactable, ColorType, Type, State, Durability, Blue, Red, Yellow, Power, Weight,
                     Anamality)

        // True for the other group: exactly one of the two colours is plain.
        bool IsSameGroup(EElementColor x) const;
    };
}
