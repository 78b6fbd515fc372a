/*
 * Builds the panel that sets a selected item against the worn one. CompareItem is the single way
 * in: it stores both items, empties the list, has ItemComparison work out the figures and adds the
 * rows from top to bottom. Hints can be switched on the rows that exist, while showing more and a
 * reply to an upgrade go through CompareItem again, because they change which rows there are or
 * what these hold. The switches for hints and for more live in the view and so survive each
 * rebuild.
 */
#include "client/heroes/wargear/ItemCompareView.h"

#include <optional>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/items/ItemInArmory.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/Times.h"
#include "common/player/goods/EItemType.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/EMarketWeapon.h"
#include "common/player/shop/MarketWeaponData.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(ItemCompareView)

    namespace
    {
        constexpr Color Stripe{1, 1, 1, 0.05f};

        // At most two decimals, and no zeros at the end.
        std::string Short(float value)
        {
            // 1.50 is shown as 1.5 and 2.00 as 2.
            return fmt::format("{}", MathExtensions::Round(value, 2));
        }

        std::optional<Color> EnergyColor(const BaseEquipment& item)
        {
            const auto* armor = dynamic_cast<const BaseArmor*>(&item);
            if (!armor)
                return item.GetEnergy() == EEnergy::None ? std::nullopt
                                                         : std::optional(Colors::GetColor(item.GetEnergy()));
            // Fire or ice has to exceed both electricity and zero to give a colour. Fire 10, ice 5
            // and electricity 0 give red, while electricity 12 gives none.
            if (std::max(armor->FireShield, armor->IceShield) <= std::max(armor->ElectricityShield, 0))
                return std::nullopt;
            // Equal shields of fire and ice count as fire.
            return armor->FireShield < armor->IceShield ? Color::Blue : Color::Red;
        }
    }

    // With nothing selected the worn item is shown against itself, and with neither the panel says
    // that there is no item. The items are taken by value because callers pass item_ and worn_
    // themselves, which are assigned here.
    void ItemCompareView::CompareItem(Ref<BaseEquipment> selected, Ref<BaseEquipment> worn, bool scroll)
    {
        worn_ = std::move(worn);
        item_ = selected ? std::move(selected) : worn_;
        // The old rows have to be gone at once, since ShowRow counts the children to choose the
        // stripe.
        StatList->DestroyChildrenNow();
        ItemGroup->SetActive(item_ != nullptr);
        NoItem->SetActive(!item_);
        // Goes back to the top but keeps the horizontal place. After an upgrade the list stays
        // where the player had scrolled it.
        if (scroll)
            StatList->GetComponent<Rectangle>()->SetPosition({StatList->GetComponent<Rectangle>()->Position().X, 0});
        if (!item_)
            return;

        const auto comparison = ItemComparison::Of(*item_, worn_.get(), *PlayerModel::I->Character);
        ShowHeader(comparison);
        ShowFigures(comparison);
        if (const auto* module = dynamic_cast<const BaseModule*>(item_.get()))
            ShowModule(*module);
        ShowCommon(comparison);
        // Comes last, when all rows with their texts and hints are in the list.
        LayoutGroup::Rebuild(*StatList);
    }

    void ItemCompareView::ShowHeader(const ItemComparison& comparison)
    {
        const auto energy = EnergyColor(*item_);
        RaretyImage->Sprite = ImageExt::GetSprite(item_->Rarety);
        CompareItemName->Content = TextLocalExt::LoadInfoXL(*item_).Name;
        CompareItemBp->Content = ItemInArmory::GetMainValue(*item_);
        CompareItemBp->Color = Colors::GetColor(item_->Rarety);
        // The violet of legends is too dark by itself.
        CompareItemBp->OutlineColor = Theme::Current().ColorOf("Text");
        CompareItemBp->OutlineWidth = item_->Rarety == ERarety::Legend ? 1.0F : 0.0F;
        ItemColor->SetActive(energy.has_value());
        ItemColor->Color = energy.value_or(Color::Clear);
        ItemInArmory::ShowIcos(*item_, *ArmorWeapon1, *ArmorWeapon2, *WeaponSmall);

        // Staffs and blades have no figures in common: their sum would call the better one worse.
        const bool hasTotal = comparison.Mode == ECompareCount::SameType && item_->GetItemType() != EItemType::Module;
        // Rounded once for both text and colour, so a total of 0.3 is 0% and is judged as zero.
        // The text drops the sign: -12 reads 12%, and only the colour tells which way it goes.
        const int total = MathExtensions::Round(comparison.Total);
        OldNewsLabels->SetActive(hasTotal);
        TotalValueText->Content = hasTotal ? fmt::format("{}%", std::abs(total)) : "";
        TotalValueText->Color = Verdict::Of(static_cast<float>(total));
    }

    void ItemCompareView::ShowFigures(const ItemComparison& comparison)
    {
        for (const auto& figure : comparison.Figures)
        {
            if (figure.IsExtended && !IsShowMore)
                continue;
            // The worn value stays empty here. It is filled in below only for items of the same
            // type.
            auto& row = CreateCompareItem(figure.Stat, "", Short(figure.Selected));
            // A title of its own replaces the name of the stat, but the hint remains that of the
            // stat.
            if (!figure.Title.empty())
                row.Title->Content = figure.Title;
            if (figure.IsExtended)
                row.Title->Color = Verdict::Quiet();
            if (comparison.Mode == ECompareCount::SameType)
                ShowCompareValues(row, figure);
        }
    }

    void ItemCompareView::ShowCompareValues(WargearStatContoller& row, const ComparedFigure& figure)
    {
        const int difference = MathExtensions::Round(figure.Difference);
        row.Stat1->Content = Short(figure.Worn);
        row.Stat3->Content = difference == 0 ? "0" : StringExtensions::ToStringPlusMinus(difference) + "%";
        // A figure that does not count still shows its percentage but gets the colour of no
        // difference.
        row.Stat3->Color = Verdict::Of(figure.Counts ? static_cast<float>(difference) : 0);
    }

    void ItemCompareView::ShowCommon(const ItemComparison& comparison)
    {
        // These rows need the wider view, whereas features and story are always shown.
        if (IsShowMore)
            for (const auto& normal : comparison.Normals)
                CreateCompareItemNormal(normal, comparison.Mode);
        ShowFeatures();
        ShowStory();
    }

    void ItemCompareView::CreateCompareItemNormal(const ItemComparison::Nearness& normal, ECompareCount mode)
    {
        const bool isComparable = mode == ECompareCount::SameType;
        auto& row = CreateCompareItem(normal.Stat, isComparable ? Short(normal.Worn) : "", Short(normal.Selected));
        row.Title->Color = Verdict::Risky();
        // Without a gain the column is blank, which differs from a gain of zero, written as +0.00.
        row.Stat3->Content = isComparable && normal.Gain ? fmt::format("{:+.2f}", *normal.Gain) : "";
        row.Stat3->Color = Colors::PinkColor;
    }

    // Adds two rows that only modules have: the strength of the effect, and the part of the armour
    // the module fits into.
    void ItemCompareView::ShowModule(const BaseModule& module)
    {
        CreateCompareItem(module.GetModuleType()->ImpactType, "", module.GetValueText(2));
        CreateCompareItem(fmt::format("{} {}", Common::Font::GetSymbol(EnumsExtensions::GetArmorPart(module.InsertTo)),
                                      TextResource::ЧастьДоспеха),
                          TextResource::ЧастьДоспехаДляКоторойПодходитМодуль, "",
                          TextLocalExt::GetText(module.InsertTo));
    }

    void ItemCompareView::ShowFeatures()
    {
        using TextLocalExt::LoadInfo;
        const auto* weapon = dynamic_cast<const BaseWeapon*>(item_.get());
        const auto* type = weapon ? weapon->Type() : nullptr;
        const bool isShield = type && type->IsShield(); // no fight reads what it has of these
        if (const auto& attack = item_->SpecialAttack)
            AddFeatureInfo(attack, LoadInfo(attack->Id), attack->GetNameWithSymbol(), true);
        // An ability can be upgraded here only on a weapon that is no shield. Elsewhere its row
        // appears without the button.
        if (const auto& ability = item_->Ability)
            AddFeatureInfo(ability, LoadInfo(ability->Id), ability->GetNameWithSymbol(), weapon && !isShield);
        for (const auto& energy : item_->Energy)
            AddFeatureInfo(energy, LoadInfo(energy->Id), energy->GetNameWithSymbol(), !isShield);
        // The empty title makes AddFeatureInfo take the name from the info, which already has the
        // symbol in it.
        for (const auto& trigger : item_->Triggers)
            AddFeatureInfo(trigger, TextLocalExt::LoadInfoWithSymbol(trigger->Id, item_.get()), "", true);
        for (const auto& complect : item_->Complects)
            AddFeatureInfo(complect, LoadInfo(complect->Id), complect->GetComplectNameWhithSymbol(), true);

        // The extra values of a market weapon are asked for only in the wider view. In all other
        // cases market is null and no rows are added.
        const auto* market = IsShowMore && weapon && weapon->Market != EMarketWeapon::None
                                 ? MarketWeaponData::Type(weapon->Market)
                                 : nullptr;
        if (market)
            for (const auto& extra : market->Dops)
                CreateCompareItem(extra.Param, "", Short(extra.Value));
    }

    void ItemCompareView::ShowStory()
    {
        constexpr int Hour = 3600;
        // The minus turns a time in the past into an age: -7200 seconds become 2 hours.
        auto story = TextLocalExt::LoadInfoX(*item_).Description + "\n\n" +
                     LocalText::Get("GearAge", -Times::GlobalSecondsFromNow(item_->Date) / Hour);
        if (const auto kills = item_->GetKillsToNextComplectString(); !kills.empty())
            story += "\n" + kills;
        if (item_->GetItemType() == EItemType::Armor)
        {
            const auto line = fmt::format("{}: ", TextResource::Автор); // the forge has written it into the name
            const auto author = item_->GetAutorName();
            // The label is added only where it is absent, so that it does not stand there twice.
            story += "\n" + (author.starts_with(line) ? author : line + author);
        }
        AddTextInfo(story);
    }

    void ItemCompareView::AddTextInfo(const std::string& text)
    {
        // The text gets neither stripe nor hint, as it does not pass through ShowRow.
        Clone(ItemStatSpecialPref, {.Parent = StatList})->Content = text;
    }

    // ---- rows ----

    WargearStatContoller& ItemCompareView::CreateCompareItem(EParamType stat, const std::string& worn,
                                                             const std::string& selected)
    {
        const auto info = TextLocalExt::LoadInfoWithSymbol(stat);
        return CreateCompareItem(info.Name, info.Description, worn, selected);
    }

    WargearStatContoller& ItemCompareView::CreateCompareItem(const std::string& title, const std::string& hint,
                                                             const std::string& worn, const std::string& selected)
    {
        // The row joins the list when it is cloned, before ShowRow counts. The reference that is
        // returned lets callers adjust titles and colours, and holds until the list is next
        // emptied.
        auto& row = *Clone(ItemStatInfoPref, {.Parent = StatList});
        row.Title->Content = title;
        row.Discriptrion->Content = hint;
        row.Stat1->Content = worn;
        row.Stat2->Content = selected;
        ShowRow(row);
        return row;
    }

    void ItemCompareView::ShowRow(WargearStatCommonContoller& row)
    {
        // The new row is already counted: the first makes 1 and gets the stripe, the second makes
        // 2 and stays clear.
        row.Back->Color = StatList->ChildCount() % 2 == 1 ? Stripe : Color::Clear;
        row.ShowDiscriptrion(isShowHints_);
    }

    void ItemCompareView::AddFeatureInfo(const Ref<IEquipmentFeature>& feature, const Info& info,
                                         const std::string& title, bool button)
    {
        auto& row = *Clone(ItemStatFeaturePref, {.Parent = StatList});
        row.Show(*feature, title.empty() ? info.Name : title, info.Description);
        ShowRow(row);
        const auto* weapon = dynamic_cast<const BaseWeapon*>(item_.get());
        // Even where the caller allows a button, a feature at its highest level or on a weapon
        // with IsKulak gets none.
        row.Unlock->SetActive(button && !feature->IsMaxLevel() && !(weapon && weapon->IsKulak()));
        // The listener holds its own reference to the feature, so the feature outlives the
        // handler. The row is captured by reference, which works because the button belongs to it.
        SceneComponentsExt::AddListener(*row.Unlock, [this, feature, &row] { Upgrade(*feature, *row.Unlock); });
    }

    void ItemCompareView::Upgrade(const IEquipmentFeature& feature, Button& button)
    {
        const auto cost = feature.GetUpgradeCost();
        // Checked before anything is sent: on a lack of currency there is no request and the
        // button does not start waiting.
        if (!PlayerModel::I->CanBuy(cost.Currency, cost.Ammount))
            return OnLack(LocalText::Get("GearFeatureNeeds", TextLocalExt::Name(cost.Currency)));

        ServerController::Game->SendUnlockEquipmentFeature(*item_, feature);
        button.SetWaiting(true);
        // The result is ignored, as success and failure both rebuild the list. That also replaces
        // the waiting button with a fresh one, so nothing has to end its waiting.
        ReplyWait::Begin(*this, OperationCode::UpgradeEquipmentFeature,
                         [this](bool) { CompareItem(item_, worn_, false); }); // with what is left to pay with
        UIImages::ShowUIFloatUpTakeAnimation(UIImages::PixelOf(button), Vector3::One * 0.4f);
        // Keeps the place of the button as the point from which the currency comes.
        if (UIImages::I)
            UIImages::I->CurrencyFromPosition = UIImages::PixelOf(button);
    }

    void ItemCompareView::OnClickStatHints()
    {
        isShowHints_ = !isShowHints_;
        HintsButton->SetSelected(isShowHints_);
        // Changes the rows in place. Those created later read isShowHints_ in ShowRow.
        for (auto* row : StatList->GetComponentsBelow<WargearStatCommonContoller>())
            row->ShowDiscriptrion(isShowHints_);
    }

    void ItemCompareView::ShowMore()
    {
        IsShowMore = !IsShowMore;
        ShowMoreButton->SetSelected(IsShowMore);
        ShowMoreButton->Caption->GetTransform().SetLocalAngles({0, 0, IsShowMore ? 180.0f : 0});
        // Hidden figures have no rows to switch on, so the list is built anew, from the top. This
        // also works without an item.
        CompareItem(item_, worn_, true);
        // Reported only on opening, with a dash when there is no item.
        if (IsShowMore)
            GameEvents::OnShowInfo(item_ ? item_->Name : "-");
    }
}
