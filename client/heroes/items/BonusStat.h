/*
 * Holds the durability and the three colours of an element, read from the table of element types,
 * or zeros where that has no entry for it.
 */
#pragma once

#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/EElementColor.h"
#include "platform/drawing/Sprite.h"

namespace Trelvane::Client
{
    // What an element brings into an item.
    struct BonusStat
    {
        Ref<Sprite> ElementIcon;
        float Durability = 0;
        OrderedMap<EElementColor, int> Colors; // blue, red and yellow
        EElementColor ElementColor{};
        EElementStructure ElementType{};

        BonusStat() { Wipe(); }

        explicit BonusStat(const BaseElement& element)
        {
            if (const auto* type = BaseElementTypes::Type(element))
                Set(type->Durability, type->Blue, type->Red, type->Yellow);
            else
                Wipe();
        }

        void Wipe() { Set(0, 0, 0, 0); }

    private:
        // All three keys are written even for zero, so a reader finds each of these colours in the
        // map. The icon, ElementColor and ElementType are not touched here.
        void Set(float durability, int blue, int red, int yellow)
        {
            Durability = durability;
            Colors[EElementColor::Blue] = blue;
            Colors[EElementColor::Red] = red;
            Colors[EElementColor::Yellow] = yellow;
        }
    };
}
