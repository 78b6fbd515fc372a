#pragma once

#include <string>
#include <vector>

#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/items/OverviewEquipItem.h"
#include "client/heroes/items/UnmakeAnimController.h"
#include "client/heroes/wargear/ItemCompareView.h"
#include "client/heroes/wargear/WarGearEnchanceController.h"
#include "client/heroes/wargear/WarGearFilters.h"
#include "client/ui/widgets/ScrollRectSnap.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/EEquipmentType.h"
#include "common/protocol/OperationCode.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // All that can be done at one place of the hero: compare what fits with what is worn, wear it, take it off, enchant
    // it, and merge its like into it.
    struct WarGearController : Component
    {
        static inline Link<WarGearController> I;

        Required<Text> Title;
        Required<OverviewEquipItem> Worn;
        Required<Object> NothingWorn;
        Required<EquipmentListController> ItemList;
        Required<ScrollRectSnap> ScrollSnap; // the row that a drag leaves at the top is the one compared
        Required<Text> EmptyList;
        Required<WarGearFilters> Filters;
        Required<ItemCompareView> CompareWindow;
        Required<WarGearEnchanceController> EnchanceWindow;
        Required<Button> InsertButton, EnchanceButton, ObjedinitjButton;
        Required<Object> ObjedinitjInfoFon;
        Required<Text> ObjedinitjInfoText;
        Required<UnmakeAnimController> UnmakeAnimPrefab;

        FIELDS_AFTER(Component, Title, Worn, NothingWorn, ItemList, ScrollSnap, EmptyList, Filters, CompareWindow,
                     EnchanceWindow, InsertButton, EnchanceButton, ObjedinitjButton, ObjedinitjInfoFon,
                     ObjedinitjInfoText, UnmakeAnimPrefab)
        OPERATIONS(&WarGearController::HideWargear, &WarGearController::Insert, &WarGearController::ShowEnchatWindow,
                   &WarGearController::ObjedinitjClick)

        Ref<BaseEquipment> EquipedItem, SelectedItem;
        std::vector<Ref<BaseEquipment>> ObjedinitjList; // the worn item, then those picked for the merge

        void ShowWargear(); // for the place that the hero's page has chosen
        void HideWargear();
        void SelectItem(const Ref<BaseEquipment>& item);
        void SetFocusToSelectedEq(); // the row of the selected item comes to the top
        void Insert();
        void EjectItem();
        void ShowEnchatWindow();
        void HideEnchatWindow() { ShowWargear(); }

        // ---- the merge (WarGearMerge.cpp) ----
        bool IsObjedinitjActive() const { return !ObjedinitjList.empty(); }
        bool IsCanObjedinitj() const;
        void ObjedinitjClick();
        void ObjedinitjStart();
        void ShowObjedinitjInfo(const std::string& text, Color color);
        static std::string GetLastRaretyInfo(const BaseEquipment& old, const BaseEquipment& merged);

        void OnWake() override;
        void OnEnable() override;

    private:
        void Show(bool show);
        void ShowWorn();
        void FillItems();
        void FillItemsEquipment(std::vector<Ref<BaseEquipment>> items);
        std::vector<Ref<BaseEquipment>> GetFitting() const;
        void Mark(OverviewEquipItem& view) const;
        void ShowLabelOld();
        static void ShowLabelNew(OverviewEquipItem& view);
        void AllowActions(); // with the selected item
        void OnReposition(const Object& row);
        void ShowSelection(bool scroll);
        void OnUpdate();
        void CloseWhenDone(Button& button, OperationCode request, const std::string& refusal = "RequestRefused");

        std::vector<Ref<BaseEquipment>> GetLikeItems() const;
        void AllowActionsObjedinitj(const Ref<BaseEquipment>& item); // picks it, or lets go of it
        void ShowObjedinitjButton();
        void Objedinitj();
        void OnMerged(const BaseEquipment& old);

        EEquipmentPlace place_ = EEquipmentPlace::None;
        EModulePlace modulePlace_ = EModulePlace::LeftHand1;
        EEquipmentType kind_ = EEquipmentType::Armor;
        RoutineLink report_; // takes the report of a merge away
    };
}
