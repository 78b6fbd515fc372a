/*
 * Draws one place of the outfit from an item, which may be null, and from whether the place can be
 * changed. HeroUIController turns Lupa on afterwards if it is wanted.
 */
#include "client/heroes/outfit/OutfitSlot.h"

#include "base/Records.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/heroes/items/ItemRarityAnimController.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ScreenParts.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(OutfitSlot)

    void OutfitSlot::Show(const BaseEquipment* item, bool canChange)
    {
        Button->SetInteractable(canChange);
        Plus->SetActive(canChange && !item);
        for (const auto& part : {Icon, Fon, Frame})
            part->SetActive(item);
        // The Client:: prefix is needed: inside this struct a plain Show would find the member and
        // not the free function.
        Client::Show(MarkOnCraft, EquipmentShowController::IsCrafted(item));
        Client::Show(Lupa, false);
        ComplectsText->Content = item ? item->GetFeaturesIcosString(BaseEquipment::EIcoGroup::Active, " ") : "";
        if (ItemName)
            ItemName->Content = item ? TextLocalExt::LoadInfoX(*item).Name : "";
        // The lines below read the item itself, so an empty place ends here.
        if (!item)
            return;

        Icon->Sprite = ImageExt::GetSprite(item);
        Frame->Color = Colors::GetColor(item->Rarety);
        ItemRarityAnimController::GetAddAnim(*Fon, *item, RaysScale);
    }
}
