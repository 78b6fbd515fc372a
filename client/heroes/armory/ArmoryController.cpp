/*
 * Runs the armoury's list: it gathers the player's own pieces and lots, or the lots found at the
 * auction, sorts them and hands them to ItemList. Changes of page, category, filter, sort and
 * inventory all lead to UpdateCurrentView, which builds the entries anew from the inventory in
 * PlayerModel. The Actions panel has a say in this, as it can hold a refill back, so the player's
 * operations hide it first. ChangeView sets the layout alone, and its callers see to the refill.
 */
#include "client/heroes/armory/ArmoryController.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmoryTraits.h"
#include "client/heroes/armory/ItemInArmoryActions.h"
#include "client/heroes/armory/LeftArmoryController.h"
#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/heroes/items/ItemInArmory.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/Auction.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(ArmoryController)

    namespace
    {
        constexpr int TilesInRow = 4;

        ArmorItem EntryOf(const Ref<Lot>& lot)
        {
            // A lot of something other than equipment gets a null Item, which callers must check
            // before they keep the entry.
            return {lot->Price, lot->OwnerId, std::dynamic_pointer_cast<BaseEquipment>(lot->Entity), lot};
        }
    }

    void ArmoryController::OnWake()
    {
        I = this;
        ItemList->OnSelect = [this](EquipmentShowController& view) { OpenOpenActions(view); };
        ItemList->OnShow = [this](EquipmentShowController& view)
        {
            // Compared by _id and not by card, so whichever card shows the piece with open actions
            // gets its flow.
            if (Actions->Item && Actions->Item->_id == view.Item->_id)
                view.StartFlow();
        };
    }

    void ArmoryController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateInventory, &ArmoryController::UpdateCurrentView);
        // IsFullView is static and not this component's own, so it is set again from CurView.
        ChangeView(CurView);
    }

    std::vector<std::string>& ArmoryController::Filter()
    {
        // Whatever is neither a weapon nor a module shares the armour's list.
        return CurItemCategory == EEquipmentType::Weapon   ? FilterWeapon
               : CurItemCategory == EEquipmentType::Module ? FilterModule
                                                           : FilterArmor;
    }

    void ArmoryController::ClearFilters()
    {
        for (auto* filter : {&FilterArmor, &FilterWeapon, &FilterModule})
            filter->clear();
    }

    void ArmoryController::ResetView()
    {
        ChangePage(LeftPanelController::I->CurrentView == ESubScreen::InnerAuction ? ScreenView::Auction
                                                                                   : ScreenView::Inventory);
    }

    void ArmoryController::ChangePage(ScreenView page)
    {
        CurScreenView = page;
        ClearFilters();
        // OpenCategory gets the category that is already open and takes it for a reload, which
        // does not scroll, so it is done here.
        ItemList->ScrollToTop();
        OpenCategory(CurItemCategory, false);
    }

    void ArmoryController::OnAuctionNews()
    {
        ClearFilters();
        UpdateCurrentView();
    }

    void ArmoryController::OpenCategory(EEquipmentType category, bool isSearch)
    {
        Actions->OnHide();
        // The exchange stores the new category and gives back the former one: equal means a
        // reload, which keeps the view and the scroll.
        const bool isReload = std::exchange(CurItemCategory, category) == category;
        if (!isReload)
        {
            ChangeView(ViewType::Minimal);
            ItemList->ScrollToTop();
        }
        LeftArmoryController::I->ShowLeftPanelView(LeftArmoryController::LeftPanelViewE::Main);
        UpdateCurrentView();
        // Lots that were found before stay; a search starts by itself just when there are none.
        if (isSearch && IsAuction() && PlayerModel::I->Inventory->Lots.empty())
            SortItemsForFiltersOnMarket();
    }

    // At the auction the filters wait for the next search.
    void ArmoryController::OnFiltersChanged()
    {
        // Hidden first, because UpdateCurrentView asks the panel whether the list may be refilled.
        Actions->OnHide();
        ItemList->ScrollToTop();
        UpdateCurrentView();
    }

    void ArmoryController::OnSortClick(ESort sort)
    {
        AudioCollection::UiClick();
        // A newly chosen sort starts at 1 and a repeated click turns the sign: a new one, the same
        // again, then another give 1, -1, 1.
        CurSortDirection = std::exchange(Sort, sort) == sort ? -CurSortDirection : 1;
        OnFiltersChanged();
    }

    std::vector<ArmorItem> ArmoryController::FillListInventory() const
    {
        const auto& inventory = *PlayerModel::I->Inventory;
        const int overDate = inventory.GetInventoryOverDate();
        std::vector<ArmorItem> entries;
        // The null lot marks a piece the player holds, as against one of the player's lots in the
        // same list. The last value is true when the piece's Date is later than overDate, not when
        // they are equal.
        for (const auto& item : inventory.GetItems(CurItemCategory))
            entries.push_back({item->Price, PlayerModel::I->Character->_id, item, nullptr, overDate < item->Date});
        return entries;
    }

    void ArmoryController::FillListInventoryMyLots(std::vector<ArmorItem>& entries) const
    {
        // Narrowed to the open category, as the pieces they are listed with are.
        for (const auto& lot : PlayerModel::I->Inventory->MyLots)
            if (auto entry = EntryOf(lot); entry.Item && Auction::GetKind(*lot) == CurItemCategory)
                entries.push_back(std::move(entry));
    }

    // Whatever is open: the lots were found for the category that was searched.
    std::vector<ArmorItem> ArmoryController::FillListAuction()
    {
        std::vector<ArmorItem> entries;
        for (const auto& lot : PlayerModel::I->Inventory->Lots)
            if (auto entry = EntryOf(lot); entry.Item)
                entries.push_back(std::move(entry));
        return entries;
    }

    void ArmoryController::SortItemsForFilters(std::vector<ArmorItem>& entries)
    {
        // An empty filter lets everything through. Otherwise an entry stays if its trait is among
        // the chosen: with A and B chosen, a piece of trait C goes.
        if (const auto& filter = Filter(); !filter.empty())
            std::erase_if(entries, [&](const ArmorItem& entry)
                          { return std::ranges::count(filter, ArmoryTraits::Of(*entry.Item)) == 0; });
    }

    // Their switches have gone with the last piece.
    void ArmoryController::DropEmptyFilters()
    {
        // A trait left behind would still keep the pieces of other traits out of the list.
        const auto items = PlayerModel::I->Inventory->GetItems(CurItemCategory);
        std::erase_if(
            Filter(), [&](const std::string& name)
            { return std::ranges::none_of(items, [&](const auto& item) { return ArmoryTraits::Of(*item) == name; }); });
    }

    void ArmoryController::UpdateCurrentView()
    {
        // News of the inventory may come while the armoury is hidden; OpenCategory and ChangePage
        // also end here.
        if (!IsActive() || !PlayerModel::I->Inventory)
            return;
        // Done before the left panel is shown and the list filtered, so both work with the same
        // traits. At the auction the traits say what to search for, not what the player owns, and
        // stay.
        if (!IsAuction())
            DropEmptyFilters();
        LeftArmoryController::I->Show();
        // The left panel is already up to date here, even if the list has to wait.
        if (!Actions->CanUpdateList())
            return;

        auto entries = IsAuction() ? FillListAuction() : FillListInventory();
        if (!IsAuction())
        {
            // The player's lots join before the filter, so it holds for them too.
            FillListInventoryMyLots(entries);
            SortItemsForFilters(entries);
        }
        ArmorySort::Order(entries, Sort, CurSortDirection, *PlayerModel::I->Character);
        ContinueOpenedCategory(std::move(entries));
    }

    void ArmoryController::ContinueOpenedCategory(std::vector<ArmorItem> entries)
    {
        // The number counts what the filter left, not all that the player has.
        Heading->Content = fmt::format(
            "{}  <color=Quiet>{}</color>",
            LocalText::Get(IsAuction() ? "ArmoryLots" : "ArmoryKind" + NameOf(CurItemCategory)), entries.size());
        // An empty list names its reason: no lots at the auction, nothing in the section, or
        // nothing that passes the filter.
        Empty->Content = !entries.empty() ? ""
                                          : LocalText::Get(IsAuction()        ? "ArmoryNoLots"
                                                           : Filter().empty() ? "ArmoryEmpty"
                                                                              : "ListFiltered");

        // An entry that is gone takes its actions with it: a lot that was bought, or whose time is over.
        if (Actions->Item &&
            std::ranges::none_of(entries, [this](const ArmorItem& entry)
                                 { return entry.Item->_id == Actions->Item->_id && !entry.Lot == !Actions->LotItem; }))
            return Actions->OnHide();
        // The room is handed over for tiles of the player's own things when there is at least one;
        // in the other cases it is 0.
        const bool showsPlaces = !IsAuction() && CurView == ViewType::Minimal && !entries.empty();
        ItemList->FillItemsEquipmentTo(std::move(entries),
                                       showsPlaces ? PlayerModel::I->Inventory->Params.MaxInventoryItems : 0);
    }

    // Without a chosen trait the whole section is searched, as far as the player has discovered it.
    void ArmoryController::SortItemsForFiltersOnMarket()
    {
        // A set, so that a name that several traits bring is sent once.
        std::set<std::string> traits(Filter().begin(), Filter().end());
        const bool isSection = traits.empty();
        if (isSection)
            for (const auto& trait : ArmoryTraits::List(*PlayerModel::I->Inventory, CurItemCategory, true))
                traits.insert(trait.Filters.begin(), trait.Filters.end());
        // By now traits is filled either way, so isSection has to tell the server whether the
        // player chose them.
        ServerController::Game->SendVidachaLots({traits.begin(), traits.end()}, CurItemCategory, isSection);
        // The reply may come when the armoury is gone or another page is open, so the callback
        // holds a Link and asks again before it writes.
        ReplyWait::Begin(*LeftArmoryController::I->SearchButton, OperationCode::VidachaLots,
                         [self = Link(this)](bool isDone)
                         {
                             if (self && isDone && self->IsAuction() && PlayerModel::I->Inventory->Lots.empty())
                                 self->Empty->Content = LocalText::Get("ArmoryNothingFound");
                         });
    }

    void ArmoryController::ChangeView(ViewType view)
    {
        CurView = view;
        ItemInArmory::IsFullView = view == ViewType::Opened;
        ItemList->Columns = ItemInArmory::IsFullView ? 1 : TilesInRow;
        // The caption names the view a click leads to, not the current one.
        ChangeViewButton->SetCaption(LocalText::Get(ItemInArmory::IsFullView ? "ArmoryTiles" : "ArmoryRows"));
    }

    void ArmoryController::OnClickChangeView()
    {
        ChangeView(CurView == ViewType::Minimal ? ViewType::Opened : ViewType::Minimal);
        OnFiltersChanged();
    }

    void ArmoryController::OpenOpenActions(EquipmentShowController& view)
    {
        AudioCollection::UiClick();
        // A copy, because the list is refilled below and the card may then show another piece.
        const auto entry = static_cast<ItemInArmory&>(view).ArmorItem;
        // Must be read before OnHide, after which the panel need not hold the piece any more.
        const bool wasOpen = Actions->Item && Actions->Item->_id == entry.Item->_id;
        Actions->OnHide();
        // A click on the piece whose actions are open just closes them.
        if (wasOpen || !Actions->CanUpdateList())
            return;

        // A locked piece of the player's gets no actions, but its lock pulses. A lot gets them
        // even if its piece is locked.
        const bool isLocked = entry.Item->IsLocked() && !entry.Lot;
        if (!isLocked)
            Actions->Show(entry.Item, entry.Lot);
        ShowInFull(*entry.Item);
        // Looked up after ShowInFull, since the refill may give the piece another card, or none.
        if (auto* card = isLocked ? ItemList->ViewOf(entry.Item.get()) : nullptr)
            static_cast<ItemInArmory*>(card)->PulseLock();
    }

    void ArmoryController::ShowInFull(const BaseEquipment& item)
    {
        // The order matters: the view sets the columns for the refill, the rebuilt layout sets the
        // list's size, and the scroll comes last, when the piece has its final place.
        ChangeView(ViewType::Opened);
        LayoutGroup::Rebuild(GetObject()); // the list makes room for the actions
        UpdateCurrentView();
        ItemList->ScrollTo(&item);
    }
}
