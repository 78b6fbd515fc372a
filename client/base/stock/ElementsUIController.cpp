/*
 * Shows the elements as a grid of cells and, for a tapped one, its properties with a slider to
 * trade it. The same grid serves to pick for a flag building, in which case ShowForFlag opens it.
 * Each cell works out its own element, and the window then ties the taps and writes the flag
 * percentages over the cells. SwitchView decides what is visible, and CurrentView and _element
 * carry the choice from one redraw to the next.
 */
#include "client/base/stock/ElementsUIController.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/stock/BuySellSliderUIController.h"
#include "client/base/stock/LeftMenuSlotsUIController.h"
#include "client/base/stock/Stock.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Client
{
    RECORDS(ElementButtonController, ElementsUIController)

    using namespace Stock;

    namespace
    {
        // Answers 0 as long as there is no inventory, so cells can be drawn before it arrives.
        int CountOf(const std::string& id)
        {
            return PlayerModel::I->Inventory ? PlayerModel::I->Inventory->GetElementForce(id)->Quantity : 0;
        }
    }

    void ElementButtonController::Init()
    {
        // The key is the two enumeration names joined, so renaming a value of either breaks the
        // lookup. On a miss the cell stays as it was.
        const auto* type = BaseElementTypes::Type(NameOf(ElementType) + NameOf(ColorType));
        if (!type)
            return Log::Error("Element init type == null");
        ElementId = type->_id;
        // At level 8 an element that needs level 10 is grey, hides its count and shows the level
        // 10 in place of a percentage. With IsLockEnabled off no cell is locked.
        const bool isLocked = MainConstants::IsLockEnabled && PlayerModel::I->Character->Level < type->RequiredLevel;
        Picture->Color = isLocked ? Color::Gray : Color::White;
        Picture->Sprite = ImageExt::GetSprite(type);
        Count->SetActive(!isLocked);
        Count->Content = std::to_string(CountOf(ElementId));
        Percent->Content = isLocked ? fmt::format("{0} {1}", TextResource::LVL, type->RequiredLevel) : "";
    }

    void ElementsUIController::OnEnable()
    {
        UIObjects::LeftMenuSlots()->Show(*Root);
        const auto redraw = [this]
        {
            UpdateElementsView();
            SwitchView(CurrentView, false);
        };
        // Profile and inventory changes redraw only the cells; new prices also redraw the open
        // view, since the slider there was given the old ones.
        Listen(PlayerModel::I->OnUpdatePlayerProfile, &ElementsUIController::UpdateElementsView);
        Listen(PlayerModel::I->OnUpdateInventory, &ElementsUIController::UpdateElementsView);
        Listen(PlayerModel::I->OnUpdateElementsPrices, redraw);
        // Draws at once with what is known. The price list is asked for afterwards, when the
        // listener for its update is already in place.
        redraw();
        Game().SendGetElementsPriceList();
    }

    std::vector<ElementButtonController*> ElementsUIController::Cells() const
    {
        return GetObject().GetComponentsBelow<ElementButtonController>(true);
    }

    void ElementsUIController::UpdateElementsView()
    {
        for (auto* cell : Cells())
        {
            // Init has to come first, because it sets the ElementId that the handler copies.
            cell->Init();
            Ui::SetOnClick(*cell->Button, [this, id = cell->ElementId] { OnSelectCell(id); });
        }
        // Has to follow the loop, as Init overwrites Percent in each cell it fills.
        UpdateElementsDiscount();
    }

    void ElementsUIController::UpdateElementsDiscount()
    {
        constexpr float whole = 100;

        const auto flags = PlayerBuildings::GetEffectFlags(PlayerModel::I->GetBuildings(EBuilding::Flag));
        // The flags hold what is left of the whole, and the cell shows the difference: 92.5 gives
        // "7.50%". Cells without a flag keep the text from Init.
        for (auto* cell : Cells())
            if (flags.contains(cell->ElementId))
                cell->Percent->Content = fmt::format("{0:.2f}%", whole - flags.at(cell->ElementId));
    }

    void ElementsUIController::ShowForFlag(const Ref<Building>& flag)
    {
        // Stored before the switch, because OnSelectCell uses the building in the Flag view.
        Flag = flag;
        SwitchView(ViewE::Flag, true);
    }

    void ElementsUIController::SwitchView(ViewE view, bool resetValue)
    {
        CurrentView = view;
        TitleOf(*this).SetActive(view != ViewE::Full);
        // The grid is seen in both the Minimum and the Flag view; Root and FlagView tell these two
        // apart.
        MinViewRoot->SetActive(view != ViewE::Full);
        FullViewRoot->SetActive(view == ViewE::Full);
        FlagView->SetActive(view == ViewE::Flag);
        Root->SetActive(view == ViewE::Minimum);
        // resetValue matters only for the full view, the one with a slider; for the others it has
        // no effect.
        if (view == ViewE::Full)
            ShowFullElementInfo(resetValue);
    }

    // Outside the Flag view the tap sets _element and opens the full view only if the type is
    // known and has a price. ShowFullElementInfo depends on both, as it dereferences _element and
    // looks the price up with at().
    void ElementsUIController::OnSelectCell(const std::string& id)
    {
        if (CurrentView == ViewE::Flag)
        {
            UIPlayController::I->CloseCurrentUI();
            if (auto* view = BuildingExt::GetView(*Flag))
                view->UpdatePics();
        }
        else if (_element = BaseElementTypes::Type(id); _element && PlayerModel::I->ElementsPrices.contains(id))
            SwitchView(ViewE::Full, true);
    }

    void ElementsUIController::ShowFullElementInfo(bool resetValue)
    {
        const auto& element = *_element;
        const auto texts = TextLocalExt::LoadInfo(element.Trigger);
        ElementDescriptionText->Content = texts.Info.FullInfoFormat();
        TrigerDescriptionText->Content = texts.Armor.FullInfoFormat() + "\n\n" + texts.Weapon.FullInfoFormat();
        // Durability and Anomality are cut to whole numbers, so 12.9 shows as 12; Weight is passed
        // as it is.
        DurabilityValue->Content = LocalText::Get("BaseDurability", static_cast<int>(element.Durability));
        AnomalityValue->Content = LocalText::Get("BaseAnomality", static_cast<int>(element.Anomality));
        WeightValue->Content = LocalText::Get("BaseWeight", element.Weight);
        MaterialValue->Content = LocalText::Get("BaseMatter" + NameOf(element.Type));
        ColorImage->Color = ServerComponentsExt::ToColor(element.ColorType);
        CrystalImage->Sprite = ImageExt::GetSprite(&element);

        // What the trader buys for is what the player gets, so BuyPrice goes into the slider's
        // place for the selling price and SellPrice into that for the buying price.
        const auto& prices = PlayerModel::I->ElementsPrices.at(element._id); // as the trader sees them
        const bool canBuy = PlayerModel::I->Character->Level >= element.RequiredLevel;
        LevelText->Content = canBuy ? "" : LocalText::Get("BaseFromLevel", element.RequiredLevel);
        // The id is copied, so the count stays with the element shown even if _element changes.
        // resetValue is false on a redraw after new prices and true when a cell was tapped.
        UIObjects::Slider()->Show(*TradeRoot, resetValue,
                                  {EOrderType::Element, prices.BuyPrice, prices.SellPrice, [this](int count)
                                   { OnBuyButtonClick(count); }, [id = element._id] { return CountOf(id); },
                                   [] { return MainConstants::MaxElementsOrder; }, canBuy});
    }

    void ElementsUIController::OnBuyButtonClick(int count)
    {
        // Takes the element from _element, which is set by the time the slider can call this. The
        // window then returns to the grid without waiting for an answer; the new count comes with
        // OnUpdateInventory.
        PlayerModel::I->BuyElement(*_element, count);
        SwitchView(ViewE::Minimum, true);
    }
}
