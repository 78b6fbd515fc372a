#pragma once

#include "common/equipment/EArmorPart.h"
#include "common/equipment/ERarety.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The picture of an armour. The rarer it is, the more pieces it has around it.
    struct HeroArmorConstructorOverview : Component
    {
        Link<Object> Chest, Gloves1, Gloves2, Leg1, Leg2; // a prisoner's has none

        FIELDS_AFTER(Component, Chest, Gloves1, Gloves2, Leg1, Leg2)

        void SetRariry(ERarety rarity);
        void HideAll() { SetRariry(ERarety::Regular); }
        void ShowPart(EArmorPart part) { SetPart(part, true); }
        void HidePart(EArmorPart part) { SetPart(part, false); }

        static bool HasPiece(ERarety rarity, EArmorPart part);

    private:
        void SetPart(EArmorPart part, bool isShown);
    };
}
