/*
 * Puts an item's picture and rarity into a view and runs the sweep that marks the chosen one.
 * ShowImage comes first: it sets the item that StartFlow and StopFlow rely on and wipes what the
 * previous item left, since lists reuse views. One tween handle holds both the sweep and the way
 * back to the centre, so starting either means killing the other.
 */
#include "client/heroes/items/EquipmentShowController.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ScreenParts.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(EquipmentShowController)
    RESETS(Player, EquipmentShowController::OverDate)

    bool EquipmentShowController::IsCrafted(const BaseEquipment* item)
    {
        // The cast yields null for a null item too, so the author is read only from a real weapon.
        return dynamic_cast<const BaseWeapon*>(item) && item->AutorName == BaseEquipment::AutorCraft;
    }

    void EquipmentShowController::ShowImage(const Ref<BaseEquipment>& item)
    {
        Item = item;
        sweep_.Kill();
        ItemIcon->Area().SetPosition({});
        ItemIcon->SetActive(item != nullptr);
        Button->SetSelected(false);
        Client::Show(RarityFrame, item != nullptr);
        Client::Show(RarityAnimController, item != nullptr);
        if (!item)
            return;

        ItemIcon->Sprite = ImageExt::GetSprite(item.get());
        if (RarityFrame)
            RarityFrame->Color = Colors::GetColor(item->Rarety);
        if (RarityAnimController)
            RarityAnimController->ShowStill(item->Rarety);
    }

    void EquipmentShowController::StartFlow()
    {
        Button->SetSelected(true);
        if (!RarityAnimController || !Item)
            return;
        RarityAnimController->SetAnimFor(Item->Rarety);
        if (FlowOneDirectionTime > 0)
            StartFlowTween();
    }

    // Along the longer side of the picture, as far as it and its frame differ.
    void EquipmentShowController::StartFlowTween()
    {
        auto& picture = ItemIcon->Area();
        const auto shape = ItemIcon->Sprite ? ItemIcon->Sprite->Size() : Vector2();
        const auto room = picture.Size() - FlowRect->Size();
        const auto axis = shape.X > shape.Y ? EAxis::X : EAxis::Y;
        // Half the difference to either side: a picture 300 wide in a frame of 200 sweeps between
        // -50 and 50.
        const float end = (axis == EAxis::X ? room.X : room.Y) / 2;

        sweep_.Kill();
        sweep_ = Sequence()
                     .Append(Tweens::Move(picture, axis, -end, FlowOneDirectionTime).SetEase(EEase::InOutCubic))
                     .Append(Tweens::Move(picture, axis, end, FlowOneDirectionTime).SetEase(EEase::InOutCubic))
                     .OnDone(this, [this] { StartFlowTween(); });
    }

    void EquipmentShowController::StopFlow()
    {
        Button->SetSelected(false);
        if (!RarityAnimController || !Item)
            return;
        RarityAnimController->ShowStill(Item->Rarety);
        // Without a running tween the picture is left where it stands; otherwise it glides back to
        // the centre in half the time of one sweep.
        if (!sweep_.IsActive())
            return;
        sweep_.Kill();
        sweep_ = Tweens::Move(ItemIcon->Area(), Vector2(), FlowOneDirectionTime / 2).SetEase(EEase::OutQuint);
    }
}
