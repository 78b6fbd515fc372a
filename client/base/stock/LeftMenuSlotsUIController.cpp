/*
 * Shows the player's production slots and lets him collect or hurry what is in them. The menu
 * hands every slot view a slot from the holding, or a blank one where he has fewer, at each slot
 * update. A view sets its groups from that slot, then refreshes times, charges and buttons, and
 * repeats this by itself every few frames, because an order can finish without any event. Taps go
 * to the server or to the purchase, and the view changes when the slot does.
 */
#include "client/base/stock/LeftMenuSlotsUIController.h"

#include "client/base/stock/CollectionsUIController.h"
#include "client/base/stock/ElementsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/core/server/RequestCounts.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/world/UIPlayController.h"

namespace Trelvane::Client
{
    RECORDS(LeftSlotController, LeftMenuSlotsUIController)

    using namespace Stock;

    void LeftSlotController::SetData(const Ref<PlayerSlot>& slot)
    {
        _slot = slot;
        // Runs first, so that the state and the charges read below are up to date.
        slot->RestoreCharges();
        const bool isOff = slot->IsOff();
        // Exactly one of the three groups is on. An order wins over a slot that is off, so it can
        // still be seen and collected.
        BlockGroup->SetActive(isOff && !slot->HasOrder());
        UsedGroup->SetActive(slot->HasOrder());
        EmptyGroup->SetActive(!isOff && !slot->HasOrder());
        SlotRestore->SetActive(!isOff);
        if (slot->HasOrder())
        {
            UskorText->Content = fmt::format("X{0}", Owner().Bonuses.Count(EBonus::UskorDelivery));
            ElemenetIcon->Sprite = ImageExt::GetSprite(*slot->Order);
            SpeedUpCostText->Content = std::to_string(slot->Order->GetCost());
        }
        ShowNoSlot();
        UpdateView();
    }

    // Needs a slot, so it is called after SetData has stored one.
    void LeftSlotController::UpdateView()
    {
        constexpr int beats = 30;
        constexpr float swell = 1.1F, beat = 0.4F;

        if (_slot->HasOrder())
        {
            const bool isFinished = _slot->Order->IsFinished();
            SpeedUpTimeOutText->Content = Times::ToTimeStringHS(Times::GlobalSecondsFromNow(_slot->Order->Finish));
            TakeText->Content = TextResource::Забрать;
            // The button's former state tells whether the finish is new. The test must stay before
            // the button is switched on, or the animation would never start; without it the
            // animation would start again at each refresh.
            if (isFinished && !TakeButton->GetObject().IsActiveSelf())
                Ui::DOScaleAnimation(TakeText->GetTransform(), beats, swell, beat);
            TakeButton->SetActive(isFinished);
            SpeedupGroup->SetActive(!isFinished);
            UskorButton->SetActive(!isFinished);
        }
        // Both kinds of charge must be gone: 0 deliveries and 1 melt still make 1, so no waiting
        // time is shown. A running order hides it as well.
        const bool isUsedUp = _slot->Delivery + _slot->Melt < 1 && !_slot->Order;
        SlotRestore->FillAmount = _slot->RestoreProcent();
        Ui::SetActive(DeliveryImages, _slot->Delivery);
        Ui::SetActive(MeltImages, _slot->Melt);
        RestoreProgressText->SetActive(isUsedUp);
        RestoreProgressText->Content = TextResource::ДоВосстановленияСлота;
        RestoreProgressCountText->SetActive(isUsedUp);
        RestoreProgressCountText->Content = Times::ToTimeStringHM(Times::GlobalSecondsFromNow(_slot->Restore));
    }

    void LeftSlotController::OnFrame()
    {
        constexpr int everyFrames = 31;

        // Frames are counted only once a slot is set. At 60 frames a second, 31 frames are about
        // half a second, often enough for the times shown.
        if (_slot && ++_time % everyFrames == 0)
            SetData(_slot);
    }

    // The same menu is put into different windows, so the kind of slot is found from the window
    // above it at each refresh.
    void LeftSlotController::ShowNoSlot()
    {
        // Collections and elements are put together, drones and allies delivered.
        const bool isAssembly =
            GetComponentAbove<CollectionsUIController>() || GetComponentAbove<ElementsUIController>();
        BuyHarvImage->SetActive(!isAssembly);
        BuyHarvImage->Sprite = ImageExt::GetSprite(EBuilding::TacticHarvester, 0);
        BuyRadImage->SetActive(isAssembly);
        BuyRadImage->Sprite = ImageExt::GetSprite(EBuilding::TacticRadar, 0);
        UnlockText->Content = LocalText::Get(isAssembly ? "BaseAssemblySlot" : "BaseDeliverySlot");
    }

    void LeftSlotController::SlotClick()
    {
        // A second tap is dropped while a reply to the first is awaited, so that crystals are not
        // spent twice.
        if (!_slot->HasOrder() || RequestCounts::IsAwaited(OperationCode::BuySpeedUp))
            return;
        // Holds the slot itself, so a later SetData cannot turn the request to another one.
        const auto fetch = [slot = _slot] { Game().SendSpeedUpSlot(*slot); };
        // A finished order is collected for nothing; an unfinished one has to be paid for in
        // crystals first. Both end in the same request.
        if (_slot->Order->IsFinished())
            fetch();
        else
            PlayerModel::I->TryBuy(_slot->Order->GetCost(), ECurrency::Crystal, fetch);
    }

    void LeftSlotController::UskorClick()
    {
        if (_slot->HasOrder())
            ReplyWait::During(
                *UskorButton, OperationCode::UseBonus,
                [this] { UIPlayController::I->DoUskor(EBonus::UskorDelivery, _slot->Order->Slot, nullptr, true); });
    }

    // Draws at once after the move, since the window above decides which building's picture and
    // text are shown.
    void LeftMenuSlotsUIController::Show(Object& root)
    {
        PutInto(*this, root);
        UpdateSlots();
    }

    void LeftMenuSlotsUIController::OnEnable()
    {
        // Without a loaded player there is nothing to draw or listen to, and Holding could not be
        // read.
        if (!PlayerModel::I || !PlayerModel::I->TerraPlayer)
            return;
        Listen(Game().OnUpdateSlots, &LeftMenuSlotsUIController::UpdateSlots);
        UpdateSlots();
    }

    void LeftMenuSlotsUIController::UpdateSlots()
    {
        const auto& own = Holding().Slots.Slots;
        // Views beyond his slots get a blank one instead of null, as SetData reads it at once.
        // With 4 views and 2 slots, the last two are blank. Slots beyond the views are not drawn.
        for (size_t i = 0; i < Slots.size(); ++i)
            Slots[i]->SetData(i < own.size() ? own[i] : MakeRef<PlayerSlot>());
    }
}
