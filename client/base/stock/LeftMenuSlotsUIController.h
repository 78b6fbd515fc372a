/*
 * Declares the menu of production slots and the view of a single slot. The menu only deals out the
 * slots; each view keeps the one it was given and refreshes itself from it between updates. Clicks
 * act on that kept slot, so it must be set before a view can be used.
 */
#pragma once

#include "common/terra/holding/PlayerSlots.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One production slot: free, at work, finished, used up, or not yet his.
    struct LeftSlotController : Component
    {
        std::vector<Link<Image>> MeltImages, DeliveryImages; // a mark for each charge
        // Of the used, empty and block groups just one is on at a time; the speed-up group shows
        // only while an order is unfinished.
        Required<Object> SpeedupGroup, UsedGroup, EmptyGroup, BlockGroup;
        Required<Image> BuyHarvImage, BuyRadImage;
        Required<Text> UnlockText, SpeedUpTimeOutText;
        Required<Image> ElemenetIcon, SlotRestore;
        Required<Text> SpeedUpCostText, RestoreProgressText, RestoreProgressCountText, TakeText;
        // Whether TakeButton is on also serves as the memory that the finish has been shown.
        Required<Button> TakeButton, UskorButton;
        Required<Text> UskorText;

        FIELDS_AFTER(Component, MeltImages, DeliveryImages, SpeedupGroup, UsedGroup, EmptyGroup, BlockGroup,
                     BuyHarvImage, BuyRadImage, UnlockText, SpeedUpTimeOutText, ElemenetIcon, SlotRestore,
                     SpeedUpCostText, RestoreProgressText, RestoreProgressCountText, TakeText, TakeButton, UskorButton,
                     UskorText)
        OPERATIONS(&LeftSlotController::SlotClick, &LeftSlotController::UskorClick)

        void SetData(const Ref<PlayerSlot>& slot);
        void UpdateView();
        void ShowNoSlot();
        void SlotClick();
        void UskorClick();

        void OnFrame() override;

    private:
        // Shared with the holding and null until the first SetData, which is why OnFrame tests it.
        Ref<PlayerSlot> _slot;
        int _time = 0; // frames
    };

    // The slots, in whichever window orders into them.
    struct LeftMenuSlotsUIController : Component
    {
        // Their number sets how many slots can be seen, matched to the holding by index.
        std::vector<Link<LeftSlotController>> Slots;

        FIELDS_AFTER(Component, Slots)

        void Show(Object& root);
        void UpdateSlots();

        void OnEnable() override;
    };
}
