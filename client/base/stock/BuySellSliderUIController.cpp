/*
 * Lets a window offer a purchase and a sale with one slider for the amount. The window hands Show
 * a deal with prices, limits and a callback, and carrying the deal out is left to that callback.
 * Moves of the slider and updates of currency, slots, collections and allies all lead to
 * OnSliderChange, which works out costs, time and buttons anew. A trade calls back with a count
 * above 0 to buy and below 0 to sell.
 */
#include "client/base/stock/BuySellSliderUIController.h"

#include "client/base/info/OrdersSelection.h"
#include "client/base/stock/Stock.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(BuySellSliderUIController)

    using namespace Stock;

    void BuySellSliderUIController::OnEnable()
    {
        Listen(Game().OnUpdateCurrency, &BuySellSliderUIController::OnSliderChange);
        Listen(Game().OnUpdateSlots, &BuySellSliderUIController::OnSliderChange);
        Listen(Game().OnUpdateCollections, &BuySellSliderUIController::OnSliderChange);
        Listen(Game().OnUpdateAllies, &BuySellSliderUIController::OnSliderChange); // some may have fallen
        OnSlotBack(*this, [this] { OnSliderChange(); });
        Listen(Slider->OnChange,
               [this](float)
               {
                   OnSliderChange();
                   AudioCollection::UiSlider();
               });
    }

    void BuySellSliderUIController::Show(Object& parent, bool resetValue, Deal deal)
    {
        // Stored first, because placing the slider and setting its range may already lead to
        // OnSliderChange, which reads it.
        deal_ = std::move(deal);
        PutInto(*this, parent);
        BuyGroup->SetActive(deal_.AllowBuy);
        SellPriceText->Content = fmt::format("× {0:.0f}", deal_.SellPrice);
        BuyPriceText->Content = fmt::format("× {0:.0f}", deal_.BuyPrice);
        Slider->SetWhole(true);
        Slider->SetRange(0, static_cast<float>(Maximum));
        // Set silently to skip the sound of a move; the call below redraws in either case.
        if (resetValue)
            Slider->SetSilently(0);
        OnSliderChange();
    }

    int BuySellSliderUIController::GetMax() const
    {
        const auto gold = static_cast<float>(PlayerModel::I->GetMoney(ECurrency::Gold));
        const int limit = std::min(deal_.GetLimit(), Maximum);
        // The cast cuts down to whole pieces: 250 gold at a price of 40 is 6.25, so 6 if the limit
        // allows it. A price of 0 would divide by zero, so then the limit alone counts.
        return deal_.BuyPrice > 0 ? static_cast<int>(std::min(static_cast<float>(limit), gold / deal_.BuyPrice))
                                  : limit;
    }

    std::string BuySellSliderUIController::WhyNot(int count, int total) const
    {
        const auto slot = EnumsExtensions::GetSlotType(deal_.OrderType);
        // The first reason found is the one told. With a limit of 3 and 5 wanted, the limit is
        // named even when gold is short too; a lack of slots comes last.
        if (deal_.GetLimit() < count)
            return TextLocalExt::LoadInfoAddLimit(deal_.OrderType);
        if (!deal_.AllowBuy)
            return TextResource::Нельзякупить;
        if (!PlayerModel::I->CanBuy(ECurrency::Gold, total))
            return TextResource::Нужнобольшоезолота;
        if (PlayerModel::I->GetFreeSlotsCount(slot) > 0)
            return {};
        return TextResource::Постройте + " " +
               TextLocalExt::Name(slot == ESlot::Delivery ? EBuilding::TacticHarvester : EBuilding::TacticRadar);
    }

    void BuySellSliderUIController::OnSliderChange()
    {
        constexpr int pulses = 3;
        constexpr float swell = 1.2F;

        // An event may come before the first Show. The functions of the deal are still empty then,
        // and calling an empty std::function throws.
        if (!PlayerModel::I || !deal_.OnBuySell)
            return;
        const int count = Value();
        // Rounds after multiplying: 3 at 2.5 cost 7.5, shown as 8, where a price rounded first
        // would give 9.
        const auto total = [count](float price)
        { return static_cast<int>(std::lround(price * static_cast<float>(count))); };
        GoldText->Content = std::to_string(PlayerModel::I->GetMoney(ECurrency::Gold));
        CrystallText->Content = std::to_string(PlayerModel::I->GetMoney(ECurrency::Crystal));
        CurrentCountText->Content = std::to_string(count);
        BuyCostText->Content = std::to_string(total(deal_.BuyPrice));
        SellCostText->Content = std::to_string(total(deal_.SellPrice));
        Ui::ActivateAndAnimateText(*SellButton, count > 0 && deal_.GetCount() >= count, pulses, swell);

        const auto kind = EnumsExtensions::GetSlotType(deal_.OrderType);
        const auto slot = Holding().Slots.GetFreeSlot(kind);
        BuyTymeText->Content = slot ? Times::ToTimeStringHM(OrdersSelection::TimeOfNext(*slot, deal_.OrderType, count))
                                    : std::string(TextResource::Нетслотов);

        // At 0 no reason is sought: the button keeps its plain word and merely cannot be pressed.
        const auto whyNot = count > 0 ? WhyNot(count, total(deal_.BuyPrice)) : "";
        const std::string plain = kind == ESlot::Delivery ? TextResource::Купить : TextResource::Собрать;
        BuyButton->GetComponentBelow<Text>(true)->Content = StringExtensions::ToUpper(whyNot.empty() ? plain : whyNot);
        Ui::ActivateAndAnimateText(*BuyButton, count > 0 && whyNot.empty(), pulses, swell);
        MaxButton->IsInteractable = count != GetMax();
    }

    // Each deal begins at nothing, so the second tap of a nervous finger orders no more.
    void BuySellSliderUIController::Trade(int count)
    {
        AudioCollection::Cash();
        Slider->SetSilently(0);
        OnSliderChange();
        // Show moves a new deal into deal_. Called through the member, the function would be
        // replaced while it still runs, so a copy is called. The count is a parameter and has
        // survived the reset of the slider.
        const auto trade = deal_.OnBuySell; // which may show the slider anew
        trade(count);
    }

    void BuySellSliderUIController::OnMoveSliderClick(int step)
    {
        Ui::MoveSlider(*Slider, step);
    }

    // GetMax knows the limit and the gold but not the slots, so WhyNot may still refuse the amount
    // chosen here.
    void BuySellSliderUIController::OnMaxClick()
    {
        Slider->SetValue(static_cast<float>(GetMax()));
    }
}
