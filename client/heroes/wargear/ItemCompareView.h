/*
 * Declares the panel that sets a selected item beside the worn one. CompareItem is the way in:
 * WarGearController hands it both items after each selection and again after an update from the
 * server. The private methods that take an ItemComparison show its header, figures and common
 * values, while those without arguments have to work from the items the panel keeps. What a
 * feature lacks leaves the panel through OnLack, which the controller turns into a message.
 */
#pragma once

#include <string>

#include "client/heroes/wargear/ItemComparison.h"
#include "client/heroes/wargear/WargearStatContoller.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/IEquipmentFeature.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/texts/Info.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An item beside the one that is worn in its place: figures, features and its story.
    struct ItemCompareView : Component
    {
        Required<Text> CompareItemName, CompareItemBp, TotalValueText;
        Required<Image> RaretyImage, ItemColor, ArmorWeapon1, ArmorWeapon2, WeaponSmall;
        Required<Object> ItemGroup, OldNewsLabels, NoItem, StatList;
        Required<Button> ShowMoreButton, HintsButton;
        Required<WargearStatContoller> ItemStatInfoPref;
        Required<WargearStatFeatureContoller> ItemStatFeaturePref;
        Required<Text> ItemStatSpecialPref;

        // Names each Required member above, in the order of declaration; a new one has to be added
        // here as well.
        FIELDS_AFTER(Component, CompareItemName, CompareItemBp, TotalValueText, RaretyImage, ItemColor, ArmorWeapon1,
                     ArmorWeapon2, WeaponSmall, ItemGroup, OldNewsLabels, NoItem, StatList, ShowMoreButton, HintsButton,
                     ItemStatInfoPref, ItemStatFeaturePref, ItemStatSpecialPref)
        OPERATIONS(&ItemCompareView::ShowMore, &ItemCompareView::OnClickStatHints)

        bool IsShowMore = false;          // the extended view
        Event<const std::string&> OnLack; // a feature is too dear: the words for it

        // Either may be none. With `scroll` the rows start from the top.
        void CompareItem(Ref<BaseEquipment> selected, Ref<BaseEquipment> worn, bool scroll);
        void ShowMore();
        void OnClickStatHints();

    private:
        void ShowHeader(const ItemComparison& comparison);
        void ShowFigures(const ItemComparison& comparison);
        // Static, so it can touch nothing but the row it is given.
        static void ShowCompareValues(WargearStatContoller& row, const ComparedFigure& figure);
        void ShowModule(const BaseModule& module);
        void ShowCommon(const ItemComparison& comparison); // what every kind of item has
        void ShowFeatures();
        void ShowStory();
        void AddTextInfo(const std::string& text);

        // The values come as finished text, so rounding and units are settled by the caller, who
        // gets the row back for further changes.
        WargearStatContoller& CreateCompareItem(const std::string& title, const std::string& hint,
                                                const std::string& worn, const std::string& selected);
        WargearStatContoller& CreateCompareItem(EParamType stat, const std::string& worn, const std::string& selected);
        // The Gain in `normal` may be empty, so it has to be tested before use.
        void CreateCompareItemNormal(const ItemComparison::Nearness& normal, ECompareCount mode);
        void AddFeatureInfo(const Ref<IEquipmentFeature>& feature, const Info& info, const std::string& title,
                            bool button);
        void Upgrade(const IEquipmentFeature& feature, Button& button);
        void ShowRow(WargearStatCommonContoller& row);

        // Kept because ShowMore and OnClickStatHints get no items of their own; either may be
        // null.
        Ref<BaseEquipment> item_, worn_;
        bool isShowHints_ = false;
    };
}
