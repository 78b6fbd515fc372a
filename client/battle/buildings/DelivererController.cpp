/*
 * Shows finished delivery orders as drones that wait on the map. ShowDelivery compares the
 * player's slots with the drones in the shared list All, sends off those whose order is gone, and
 * brings a new one for each order still without a drone. A drone flies in, offers a button, and
 * leaves when it is pressed or when its order has been fetched elsewhere. While it exists, it
 * keeps its cell reserved.
 */
#include "client/battle/buildings/DelivererController.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(DelivererController)
    RESETS(Run, DelivererController::All)

    void DelivererController::OnWake()
    {
        All.emplace_back(this);
    }

    void DelivererController::OnDestroy()
    {
        std::erase_if(All, [this](const auto& drone) { return !drone || drone == this; });
        // The cell is given back only here, so it stays reserved while the drone is still flying
        // off.
        if (cell_)
            cell_->IsNoNavigation = false;
    }

    Routine DelivererController::ShowDelivery()
    {
        constexpr Seconds interval{0.5f};

        // A copy of the list, so striking out entries leaves the player's own slots as they are.
        auto slots = PlayerModel::I->TerraPlayer->Slots.Slots;
        std::erase_if(slots,
                      [](const auto& slot)
                      {
                          return !slot->HasOrder() || !slot->Order->IsFinished() ||
                                 EnumsExtensions::GetSlotType(slot->Order->Type) != ESlot::Delivery;
                      });
        for (const auto& drone : All)
        {
            // Matching orders are struck from the list as the drones are checked, so what remains
            // afterwards are the orders that no drone has brought yet.
            const auto isHis = [&](const auto& slot) { return slot->Order->Slot == drone->slot_->Order->Slot; };
            if (std::erase_if(slots, isHis) == 0) // fetched in the delivery window
                drone->FlyOut();
            else if (!PlayerLinks::IsBattle)
                drone->ShowButton();
        }
        for (const auto& slot : slots)
        {
            // An order may be taken during the half second between two drones, hence the second
            // look at the slot after the wait.
            co_await interval;
            if (slot->HasOrder())
                Deliver(slot);
        }
    }

    void DelivererController::Deliver(const Ref<PlayerSlot>& slot)
    {
        constexpr int farthest = 15, nearest = 3;

        const auto landing = PlayerModel::I->Landing();
        auto* cell = landing
                         ? GlobalGridController::GetNearestCellForBuilding(landing->GetTerraPos(), farthest, nearest, 1)
                         : nullptr;
        // Without a free cell no drone comes, and the order stays in its slot, so a later
        // ShowDelivery tries it again.
        if (!cell || !cell->CanBuild())
            return;
        auto& drone = *PrefabExt::Instantiate<DelivererController>(EEnviroment::Deliverer, EffectsDb::Effects());
        drone.slot_ = MakeRef<PlayerSlot>(*slot);
        drone.cell_ = cell;
        drone.FlyIn(cell->Center);
        cell->IsNoNavigation = true;
    }

    void DelivererController::FlyIn(Vector3 position)
    {
        constexpr float seconds = 3;

        // Up is the class's own offset of 20, not Vector3::Up. The drone ends slightly below the
        // centre of the cell, and only then counts as waiting.
        GetTransform().SetPosition(position + Up);
        Tweens::Move(GetTransform(), position - Vector3::Up, seconds)
            .OnDone(this,
                    [this]
                    {
                        isWaiting_ = true;
                        ShowButton();
                    });
    }

    void DelivererController::ShowButton()
    {
        if (!isWaiting_ || !UIImages::I)
            return;
        const auto take = [this]
        {
            ServerController::Game->SendSpeedUpSlot(*slot_);
            FlyOut();
        };
        // The action holds a bare pointer to the drone, so it is tied to the drone's lifetime in
        // case the button is pressed later than that.
        UIImages::I->ShowFloatButton(GetTransform(), ImageExt::GetSprite(*slot_->Order),
                                     std::to_string(slot_->Order->Item.Count), Lifetime(this).Guard(take));
    }

    void DelivererController::FlyOut()
    {
        constexpr float seconds = 5;
        constexpr const char* OnAnim = "On";

        // Leaves at most once: after a press the drone stays in All for five more seconds, and a
        // ShowDelivery in that time would call this again. A drone still coming down is not
        // waiting yet, so it is not sent off either.
        if (!std::exchange(isWaiting_, false))
            return;
        if (UIImages::I)
            UIImages::I->RemoveFloatButton(GetTransform());
        Anim->SetTrigger(OnAnim);
        FlyOutEffect->Play();
        GetObject().Destroy(seconds);
    }
}
