/*
 * Decides which armour pieces a rarity earns and shows or hides their objects to match.
 */
#include "client/heroes/outfit/HeroArmorConstructorOverview.h"

#include "base/Records.h"
#include "client/ui/ScreenParts.h"

namespace Trelvane::Client
{
    RECORDS(HeroArmorConstructorOverview)

    bool HeroArmorConstructorOverview::HasPiece(ERarety rarity, EArmorPart part)
    {
        // The comparisons rely on ERarety rising from Regular to Legend: Epic, for one, has gloves
        // and legs but no chest.
        switch (part)
        {
        case EArmorPart::LeftHand:
        case EArmorPart::RightHand: return rarity >= ERarety::Rare;
        case EArmorPart::LeftLeg:
        case EArmorPart::RightLeg: return rarity >= ERarety::Epic;
        case EArmorPart::Chest: return rarity >= ERarety::Legend;
        default: return false;
        }
    }

    void HeroArmorConstructorOverview::SetRariry(ERarety rarity)
    {
        // Goes through the unearned parts too, so a step down from Legend to Rare hides the chest
        // and legs.
        for (const auto part : ValuesOf<EArmorPart>())
            SetPart(part, HasPiece(rarity, part));
    }

    void HeroArmorConstructorOverview::SetPart(EArmorPart part, bool isShown)
    {
        switch (part)
        {
        case EArmorPart::Chest: return Client::Show(Chest, isShown);
        case EArmorPart::LeftHand: return Client::Show(Gloves1, isShown);
        case EArmorPart::RightHand: return Client::Show(Gloves2, isShown);
        case EArmorPart::LeftLeg: return Client::Show(Leg1, isShown);
        case EArmorPart::RightLeg: return Client::Show(Leg2, isShown);
        // Parts without an object here are passed over, which lets SetRariry hand in any value.
        default: break;
        }
    }
}
