#pragma once

#include <string>
#include <vector>

#include "client/heroes/armory/ArmorySort.h"
#include "client/heroes/items/ArmorItem.h"
#include "common/equipment/EEquipmentType.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct EquipmentListController;
    struct EquipmentShowController;
    struct ItemInArmoryActions;

    // The list of the inventory with the player's own lots, or of the lots that the auction has handed out to him.
    struct ArmoryController : Component
    {
        enum class ScreenView
        {
            Inventory,
            Auction
        };
        enum class ViewType
        {
            Minimal,
            Opened
        }; // tiles, or rows

        static inline Link<ArmoryController> I;

        Required<EquipmentListController> ItemList;
        Required<ItemInArmoryActions> Actions;
        Required<Text> Heading, Empty;
        Required<Button> ChangeViewButton;

        FIELDS_AFTER(Component, ItemList, Actions, Heading, Empty, ChangeViewButton)
        OPERATIONS(&ArmoryController::ResetView, &ArmoryController::OnClickChangeView)

        ScreenView CurScreenView = ScreenView::Inventory;
        EEquipmentType CurItemCategory = EEquipmentType::Armor;
        ViewType CurView = ViewType::Minimal;
        ESort Sort = ESort::Type;
        int CurSortDirection = 1;
        std::vector<std::string> FilterArmor, FilterWeapon, FilterModule; // traits; none lets all pass

        std::vector<std::string>& Filter(); // of the open category
        bool IsAuction() const { return CurScreenView == ScreenView::Auction; }

        void ResetView(); // the page that the menu shows
        void ChangePage(ScreenView page);
        void OpenCategory(EEquipmentType category, bool isSearch);
        void UpdateCurrentView();
        void OnAuctionNews();
        void OnFiltersChanged();
        void OnSortClick(ESort sort); // the same one again turns the order round
        void ChangeView(ViewType view);
        void OnClickChangeView();

        void OnWake() override;
        void OnEnable() override;

    private:
        void ClearFilters();
        std::vector<ArmorItem> FillListInventory() const;
        void FillListInventoryMyLots(std::vector<ArmorItem>& entries) const;
        static std::vector<ArmorItem> FillListAuction();
        void DropEmptyFilters();
        void SortItemsForFilters(std::vector<ArmorItem>& entries); // leaves those with a chosen trait
        void SortItemsForFiltersOnMarket();
        void ContinueOpenedCategory(std::vector<ArmorItem> entries); // shows them
        void OpenOpenActions(EquipmentShowController& view);         // or closes them
        void ShowInFull(const BaseEquipment& item);
    };
}
