/*
 * Runs the panel in which a hero's armour, weapon or module is exchanged. ShowWargear takes the
 * place from HeroUIController, derives the kind of item from it, shows what is worn, fills the
 * list and selects an item. Each selection passes through SelectItem, which redraws the rows, sets
 * the buttons and feeds the comparison. Insert and EjectItem send a request to the server and
 * close the panel once it is granted. Updates of inventory or equipment arrive in OnUpdate.
 * EquipedItem is the shared basis of all this, so ShowWorn must run before the list or the
 * selection is refreshed.
 */
#include "client/heroes/wargear/WarGearController.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/chat/ChatMenuController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/items/ArmorItem.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/heroes/overview/OverviewController.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(WarGearController)

    namespace
    {
        // Null stands for an empty slot as well as for one the part doesn't have. A negative index
        // becomes a huge size_t and fails the same bounds test.
        Ref<BaseModule> GetModuleFromPlace(const ArmorPart& part, EModulePlace place)
        {
            const auto index = static_cast<size_t>(EnumsExtensions::GetModuleInsertIndex(place));
            return index < part.Modules.size() ? part.Modules[index] : nullptr;
        }

        // Null if the hero wears no armour; ShowWargear relies on this to turn a module place
        // away.
        Ref<ArmorPart> PartOf(EModulePlace place)
        {
            const auto& armor = PlayerModel::I->Character->Equipment->Armor;
            return armor ? armor->GetPart(EnumsExtensions::GetModuleInsertPlace(place)) : nullptr;
        }

        // Every place but Armor and LeftHand is taken for the right hand. ShowWargear asks only
        // when the kind isn't Module, so None doesn't get here.
        const char* TitleKey(EEquipmentPlace place)
        {
            return place == EEquipmentPlace::Armor      ? "OutfitArmor"
                   : place == EEquipmentPlace::LeftHand ? "OutfitLeft"
                                                        : "OutfitRight";
        }
    }

    void WarGearController::OnWake()
    {
        I = this;
        // A click on the worn item selects it again, but only while the comparison is showing;
        // ShowEnchatWindow hides that window.
        Worn->Button->OnClick.Add(this,
                                  [this]
                                  {
                                      if (CompareWindow->IsActive())
                                          SelectItem(EquipedItem);
                                  });
        Worn->Label->Button->OnClick.Add(this, &WarGearController::EjectItem);
        // The cast is unchecked: the rows of this list have to be OverviewEquipItem.
        ItemList->OnShow = [this](EquipmentShowController& view) { Mark(static_cast<OverviewEquipItem&>(view)); };
        ItemList->OnSelect = [this](EquipmentShowController& view)
        {
            AudioCollection::UiClick();
            // A copy of the reference, so that SelectItem gets the clicked item whatever the call
            // in between does to the row.
            const auto item = view.Item;
            AllowActionsObjedinitj(item);
            SelectItem(item);
        };
        ScrollSnap->OnReposition.Add(this, [this](int, Object& row) { OnReposition(row); });
        Filters->OnChange.Add(this,
                              [this]
                              {
                                  // The list is refilled first, because SelectItem looks for its
                                  // item among the filtered rows in order to scroll to it.
                                  FillItems();
                                  ItemList->ScrollToTop();
                                  SelectItem(EquipedItem);
                              });
        CompareWindow->OnLack.Add(this,
                                  [this](const std::string& words) { ShowObjedinitjInfo(words, Verdict::Quiet()); });
    }

    void WarGearController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateInventory, &WarGearController::OnUpdate);
        Listen(PlayerModel::I->OnUpdateEquipment,
               [this]
               {
                   // Must come before OnUpdate, which narrows and orders the list through these
                   // same filters. A change of the inventory alone leaves them as they are.
                   Filters->ForgetPowers();
                   OnUpdate();
               });
    }

    // Swaps this panel with the parts of the hero screen: what is shown here is hidden there, and
    // the reverse.
    void WarGearController::Show(bool show)
    {
        SetActive(show);
        if (HeroUIController::I)
            HeroUIController::I->ItemsFit->SetActive(!show);
        // The overview is touched only while the hero screen is active, so closing this panel
        // doesn't bring it up on its own.
        if (OverviewController::I && HeroUIController::I && HeroUIController::I->IsActive())
            OverviewController::I->SetActive(!show);
        ChatMenuController::ShowLeftOverview(!show);
    }

    void WarGearController::ShowWargear()
    {
        place_ = HeroUIController::I->SelectedPlace;
        modulePlace_ = HeroUIController::I->SelectedModulePlace;
        // No equipment place means that a module place was chosen. Either hand leads to Weapon.
        kind_ = place_ == EEquipmentPlace::None    ? EEquipmentType::Module
                : place_ == EEquipmentPlace::Armor ? EEquipmentType::Armor
                                                   : EEquipmentType::Weapon;
        // A module needs an armour part to sit in. Past this check PartOf can be used for the
        // title without another test.
        if (kind_ == EEquipmentType::Module && !PartOf(modulePlace_))
        {
            Log::Error("No armor part for: " + NameOf(modulePlace_));
            return HideWargear();
        }

        Show(true);
        Title->Content = kind_ == EEquipmentType::Module
                             ? fmt::format("{}: {}", TextResource::Модули,
                                           TextLocalExt::GetText(PartOf(modulePlace_)->ArmorPartType))
                             : LocalText::Get(TitleKey(place_));
        ObjedinitjList.clear();
        ObjedinitjInfoFon->SetActive(false);
        EnchanceWindow->SetActive(false);
        // ShowEnchatWindow hides these three, so each opening has to bring them back.
        for (Component* part : std::initializer_list<Component*>{CompareWindow, ItemList, Filters})
            part->SetActive(true);
        Filters->Open(kind_);
        // Sets EquipedItem, which the choice of the first selection below depends on.
        ShowWorn();
        ItemList->ScrollToTop();
        FillItems();
        // Selects the worn item, or the first of the list if nothing is worn. If the list is empty
        // too, the selection is null. FillItems has to come first, since the front of the list is
        // read here.
        SelectItem(EquipedItem || ItemList->FiltredItems.empty() ? EquipedItem : ItemList->FiltredItems.front().Item);
    }

    // Drops every reference to items along with the view, so the next opening starts without a
    // selection.
    void WarGearController::HideWargear()
    {
        ItemList->Clear();
        ObjedinitjList.clear();
        EquipedItem = SelectedItem = nullptr;
        Show(false);
    }

    // The armour and the right hand are never empty, and a sealed module only makes room for another.
    void WarGearController::ShowWorn()
    {
        const auto part = kind_ == EEquipmentType::Module ? PartOf(modulePlace_) : nullptr;
        const auto module = part ? GetModuleFromPlace(*part, modulePlace_) : nullptr;
        EquipedItem =
            kind_ == EEquipmentType::Module ? module : PlayerModel::I->Character->Equipment->GetEquipment(place_);
        // One of the two is shown, never both. Without a worn item the method ends before anything
        // reads it.
        Worn->SetActive(EquipedItem != nullptr);
        NothingWorn->SetActive(!EquipedItem);
        if (!EquipedItem)
            return;

        Worn->Show(EquipedItem);
        ShowLabelOld();
    }

    void WarGearController::ShowLabelOld()
    {
        const auto* module = dynamic_cast<const BaseModule*>(EquipedItem.get());
        // Only the left hand and unsealed modules can be emptied. For all else the label is mere
        // text, and the same flag switches its button off.
        const bool canEject = place_ == EEquipmentPlace::LeftHand || (module && !module->Sealed);
        Worn->ShowLabel(canEject ? TextResource::Изъять : TextResource::Старый,
                        canEject ? Verdict::Plain() : Verdict::Quiet(), canEject);
    }

    void WarGearController::ShowLabelNew(OverviewEquipItem& view)
    {
        view.ShowLabel(TextResource::Новый, Verdict::Risky(), false);
    }

    std::vector<Ref<BaseEquipment>> WarGearController::GetFitting() const
    {
        auto items = PlayerModel::I->Inventory->GetItems(kind_);
        // Modules are judged by the chosen place, armour by the hero's race. Weapons all stay, as
        // neither test applies to them.
        std::erase_if(items,
                      [this, race = PlayerModel::I->Character->RaceType](const auto& item)
                      {
                          const auto* module = dynamic_cast<const BaseModule*>(item.get());
                          return module ? !EnumsExtensions::IsAllowedModuleByPlaceType(modulePlace_, *module)
                                        : kind_ == EEquipmentType::Armor && item->Race != race;
                      });
        return items;
    }

    void WarGearController::FillItems()
    {
        auto items = IsObjedinitjActive() ? GetLikeItems() : GetFitting();
        // Noted before the filters narrow the list, so that an empty one can be explained: three
        // items all filtered out give "ListFiltered", while none to begin with gives
        // "GearNothingFits".
        const bool hasAny = !items.empty();
        Filters->Narrow(items, IsObjedinitjActive());
        EmptyList->Content = items.empty() ? LocalText::Get(hasAny ? "ListFiltered" : "GearNothingFits") : "";
        FillItemsEquipment(std::move(items));
    }

    void WarGearController::FillItemsEquipment(std::vector<Ref<BaseEquipment>> items)
    {
        // Ordered before the entries are built, as they keep the sequence of the items.
        Filters->Order(items, place_);
        std::vector<ArmorItem> entries;
        entries.reserve(items.size());
        // Price stands before Item because the initialisers run in that order: the price must be
        // read before the item is moved away.
        for (auto& item : items)
            entries.push_back({.Price = item->Price, .Item = std::move(item)});
        ItemList->FillItemsEquipmentTo(std::move(entries));
    }

    // Runs for each row the list shows and reads ObjedinitjList and SelectedItem, so both must be
    // up to date before a redraw.
    void WarGearController::Mark(OverviewEquipItem& view) const
    {
        // The gain appears only for the left hand, and only for items whose Date isn't later than
        // OverDate.
        if (place_ == EEquipmentPlace::LeftHand && view.Item->Date <= view.OverDate)
            view.ShowGain(PlayerModel::GetBattlePotentialDelta(view.Item, place_));
        view.SetSelected(std::ranges::count(ObjedinitjList, view.Item) > 0);
        if (view.Item != SelectedItem)
            return;
        view.StartFlow();
        if (view.Item->Date <= view.OverDate) // or what it waits for stands there
            ShowLabelNew(view);
    }

    void WarGearController::SelectItem(const Ref<BaseEquipment>& item)
    {
        // Set before the redraw, since Mark compares each row with it. The item may be null, which
        // leaves no row marked.
        SelectedItem = item;
        ItemList->Redraw();
        ShowSelection(true);
        // While IsObjedinitjActive holds, the list stays where it is instead of scrolling to the
        // chosen row.
        if (!IsObjedinitjActive())
            SetFocusToSelectedEq();
    }

    void WarGearController::SetFocusToSelectedEq()
    {
        const auto& listed = ItemList->FiltredItems;
        // Looks the item up by its reference, not by id; the distance from the start is the row
        // number that ScrollSnap takes.
        const auto entry = std::ranges::find(listed, SelectedItem, &ArmorItem::Item);
        // Nothing scrolls if there is no selection or if the filters have removed it from the
        // list.
        if (SelectedItem && entry != listed.end())
            ScrollSnap->RepositionItems(static_cast<int>(entry - listed.begin()), SelectedItem.get());
    }

    // The row that scrolling brings into position becomes the selection. A row without a view or
    // without an item is only logged.
    void WarGearController::OnReposition(const Object& row)
    {
        if (const auto* view = row.GetComponent<OverviewEquipItem>(); view && view->Item)
            SelectItem(view->Item);
        else
            Log::Error("OnReposition: " + row.Name);
    }

    // A choice by the player passes true; OnUpdate passes false, so that news from the server
    // doesn't throw the comparison back to the top.
    void WarGearController::ShowSelection(bool scroll)
    {
        AllowActions();
        CompareWindow->CompareItem(SelectedItem, EquipedItem, scroll);
    }

    void WarGearController::AllowActions()
    {
        // Two nulls are equal, so the first test keeps an empty selection from passing for a worn
        // item.
        const bool isWorn = SelectedItem && SelectedItem == EquipedItem;
        const auto* module = dynamic_cast<const BaseModule*>(SelectedItem.get());
        const bool isDefiled = module && module->Spec == ESpecModule::Oskvernenniy;
        const auto* weapon = dynamic_cast<const BaseWeapon*>(SelectedItem.get());
        const bool isBareHand =
            weapon && weapon->IsKulak(); // it goes with the next weapon, and all that was spent on it
        if (EquipedItem)
            isWorn ? Worn->StartFlow() : Worn->StopFlow();
        // Must come before the last step of this method, which may hide the same button again.
        ShowObjedinitjButton();
        const bool isInReach = SelectedItem && SelectedItem->Date <= EquipmentShowController::OverDate;
        // Inserting and enhancing exclude each other: one needs an item that isn't worn, the other
        // the worn one.
        InsertButton->SetActive(isInReach && !isWorn);
        EnchanceButton->SetActive(isWorn && !isDefiled && !isBareHand);
        if (isDefiled && !IsObjedinitjActive()) // as material it is as good as any
            ObjedinitjButton->SetActive(false);
    }

    // The server sends items anew: those that are meant here are found again by their ids.
    void WarGearController::OnUpdate()
    {
        // Comes first because `again` compares ids with the new EquipedItem.
        ShowWorn();
        // While that window is open, the list and the selection behind it are left as they were.
        if (EnchanceWindow->IsActive())
            return;

        // Tries the worn item first, then the inventory. The result is null if the item is in
        // neither, and `old` itself must not be null.
        const auto again = [this](const Ref<BaseEquipment>& old)
        {
            return EquipedItem && EquipedItem->_id == old->_id ? EquipedItem
                                                               : PlayerModel::I->Inventory->TryGetItem(old->_id);
        };
        // A selected item that is gone gives way to the worn one, which may itself be null.
        SelectedItem = SelectedItem ? again(SelectedItem) : nullptr;
        if (!SelectedItem)
            SelectedItem = EquipedItem;
        // Replaced in place, then cleared of the items that are gone. No null may remain, as the
        // next update would read its id.
        std::ranges::transform(ObjedinitjList, ObjedinitjList.begin(), again);
        std::erase(ObjedinitjList, nullptr);
        FillItems();
        ShowSelection(false);
    }

    void WarGearController::Insert()
    {
        // With nothing selected there is nothing to send, and the button merely closes the panel.
        if (!SelectedItem)
            return HideWargear();
        if (kind_ == EEquipmentType::Module)
        {
            ServerController::Game->SendInsertModule(SelectedItem->_id, modulePlace_);
            CloseWhenDone(*InsertButton, OperationCode::InsertModule, "GearModuleInTheWay");
        }
        else
        {
            ServerController::Game->WearEquipment(SelectedItem->_id, place_);
            // The key names the words for a refusal; weapons get their own, armour the general
            // ones.
            CloseWhenDone(*InsertButton, OperationCode::TryWearEquipment,
                          kind_ == EEquipmentType::Weapon ? "GearShieldNeedsHand" : "RequestRefused");
        }
        GameEvents::OnEquip(SelectedItem);
    }

    void WarGearController::EjectItem()
    {
        // Armour can be exchanged but not taken off.
        if (!EquipedItem || kind_ == EEquipmentType::Armor)
            return;
        if (kind_ == EEquipmentType::Module)
        {
            ServerController::Game->SendRemoveModule(EquipedItem->_id);
            CloseWhenDone(*Worn->Label->Button, OperationCode::RemoveModule, "GearSlotsInUse");
        }
        else
        {
            ServerController::Game->SendUnWearEquipment(EquipedItem->_id, place_);
            // Passes no words for a refusal, so the default of the declaration applies.
            CloseWhenDone(*Worn->Label->Button, OperationCode::TryUnwearEquipment);
        }
    }

    // After a refusal the panel is still there, for another choice.
    void WarGearController::CloseWhenDone(Button& button, OperationCode request, const std::string& refusal)
    {
        ReplyWait::Begin(
            button, request,
            [this](bool isDone)
            {
                if (isDone)
                    HideWargear();
            },
            refusal);
    }

    void WarGearController::ShowEnchatWindow()
    {
        // Hidden but not cleared: the selection stays, and ShowWargear shows the three again.
        // AllowActions offers the button for this only while the worn item is selected.
        for (Component* part : std::initializer_list<Component*>{CompareWindow, ItemList, Filters})
            part->SetActive(false);
        EnchanceWindow->ShowEnchatWindow(SelectedItem);
    }
}
