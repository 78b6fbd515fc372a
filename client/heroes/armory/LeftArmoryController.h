/*
 * Declares the panel beside the armoury's list, which has one of three pages open at a time. It
 * keeps little state of its own, just the open page and the pool of trait chips; the rest is read
 * anew from the armoury and the player whenever it is shown. The sorting and traits buttons switch
 * the page here, while the other clicks are handed on.
 */
#pragma once

#include <vector>

#include "client/heroes/armory/ArmoryChest.h"
#include "client/heroes/armory/ArmorySort.h"
#include "client/heroes/armory/ArmoryTraits.h"
#include "client/heroes/armory/AucInvTraitController.h"
#include "client/ui/PoolInstancer.h"
#include "common/equipment/EEquipmentType.h"
#include "common/player/shop/EShopItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Beside the armoury's list: the categories, the orders and traits, the room that is left, and the auction's
    // search.
    struct LeftArmoryController : Component
    {
        // Show treats every value other than Main and Sorting as Traits, so a new page needs its
        // own branch there.
        enum class LeftPanelViewE
        {
            Main,
            Sorting,
            Traits
        };

        // Set when the panel wakes and empty before that; if a second panel woke, it would take
        // the first one's place.
        static inline Link<LeftArmoryController> I;

        std::vector<Required<Button>> toggles; // by category
        Required<Button> SortButton, TraitsButton;
        Required<Object> LeftPanelMainView, LeftPanelSortView, LeftPanelTrainsView;
        // SortPanel's children are looked up by name, LeftGroupsRoot is the parent of the trait
        // chips, and NoTraits is seen when there are none.
        Required<Object> SortPanel, LeftGroupsRoot, NoTraits;
        Required<AucInvTraitController> TraitPrefab;
        Required<ArmoryChest> LeftPanelAuctionChest, LeftPanelInventoryChest;
        Required<Button> SearchButton, SpeedUpButton;
        Required<Text> SpeedUpText;

        FIELDS_AFTER(Component, toggles, SortButton, TraitsButton, LeftPanelMainView, LeftPanelSortView,
                     LeftPanelTrainsView, SortPanel, LeftGroupsRoot, NoTraits, TraitPrefab, LeftPanelAuctionChest,
                     LeftPanelInventoryChest, SearchButton, SpeedUpButton, SpeedUpText)
        OPERATIONS(&LeftArmoryController::OnClickOpenCategory, &LeftArmoryController::OnClickSorting,
                   &LeftArmoryController::OnClickTraits, &LeftArmoryController::OnClickSearh,
                   &LeftArmoryController::OnClickSpeedUP, &LeftArmoryController::OnClickSort,
                   &LeftArmoryController::OnClickBuyAuctionChest, &LeftArmoryController::OnClickBuyInventoryChest)

        void Show();                                 // as the armoury stands
        void ShowLeftPanelView(LeftPanelViewE view); // the open one again leads back to the main one

        void OnClickOpenCategory(EEquipmentType category);
        void OnClickSorting() { ShowLeftPanelView(LeftPanelViewE::Sorting); }
        void OnClickTraits() { ShowLeftPanelView(LeftPanelViewE::Traits); }
        void OnClickSearh();
        void OnClickSpeedUP();
        void OnClickSort(ESort sort);
        void OnClickBuyAuctionChest();
        void OnClickBuyInventoryChest();

        void OnWake() override { I = this; }
        void OnFrame() override;

    private:
        void ShowChest();
        // Static, so that its callback cannot lean on a panel that may be gone.
        static void BuyRoom(EShopItem room, int cost, const ArmoryChest& chest);
        void ShowSorts();
        void ReloadTraits();
        // Reached in two ways: the countdown runs out, or the server confirms the speed-up.
        void EndVidacha();

        LeftPanelViewE curLeftPanelView_ = LeftPanelViewE::Main;
        PoolInstancer<Trait, AucInvTraitController> traits_;
    };
}
