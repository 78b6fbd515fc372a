/*
 * Translates the game's events about money, elements, materials and bonuses into analytics. Some
 * are told at once through Tell, others are only added to NewStats and wait for the report of the
 * day, and gold and bonuses can do both. FollowEconomy makes the subscriptions; the handlers then
 * meet in OnElement, OnCollection and OnUpdateCurrency, which give the events their common form.
 */
#include "base/Rounding.h"
#include "client/base/buildings/PetrolTimer.h"
#include "client/core/player/PlayerModel.h"
#include "client/services/AnaliticsController.h"
#include "client/services/analytics/AnalyticsNames.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/UIController.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/goods/PlayerCollection.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/EnumsExtensions.h"

// Money, elements, materials and bonuses.

namespace Trelvane::Client
{
    using namespace AnalyticsNames;

    void AnaliticsController::FollowEconomy()
    {
        GameEvents::OnUpdateCurrency.Add(this, &AnaliticsController::OnCurrency);
        GameEvents::OnUpdateBonus.Add(this, &AnaliticsController::OnUpdateBonus);
        // The amount is dropped, so each event counts as one used bonus.
        GameEvents::OnUseBonus.Add(this, [this](EBonus bonus, int) { OnUseBonus(bonus); });
        GameEvents::OnBuyBonus.Add(this, &AnaliticsController::OnBuyBonus);
        GameEvents::OnPetrol.Add(this, [](PetrolTimer& timer) { OnCollection(timer.Need, 1, "Support", 0); });
        GameEvents::OnTriggerTake.Add(this, [](const TakeTriggerCommand& command)
                                      { OnCollection(command.Collection, 1, "Collected", 0); });
        // The sign is turned, so a count of -5 is told as 5 spent.
        GameEvents::OnBuySellCollection.Add(this, [](const PlayerCollection& held)
                                            { OnCollection(held.Id, -held.Count, "Spent", 0); });
        GameEvents::OnBuySellElement.Add(this, &AnaliticsController::OnBuySellElement);
        GameEvents::OnUpdateElement.Add(this,
                                        [](ETrigger trigger, int n)
                                        {
                                            // A trigger that belongs to no element has no type and
                                            // is passed over.
                                            if (const auto* element = BaseElementTypes::Type(trigger))
                                                OnElement(*element, n, "Collected", 0);
                                        });
        GameEvents::OnSocialBuy.Add(this, &AnaliticsController::OnSocialBuy);
    }

    // ---- elements and materials ----

    void AnaliticsController::OnElement(const BaseElementType& element, int count, const std::string& act, int value)
    {
        // The act is the name of a parameter, not its value: three collected are told as Collected
        // = 3. Callers with no gain or loss to tell give a value of 0.
        Tell("Elements", {{ItemId, element._id}, {Level, element.RequiredLevel}, {act, count}, {Value, value}});
    }

    void AnaliticsController::OnCollection(ECollection collection, int count, const std::string& act, int value)
    {
        Tell("Materials", {{ItemId, NameOf(collection)},
                           {Level, PlayerCollectionTypes::Type(collection).Level},
                           {act, count},
                           {Value, value}});
    }

    // Against the usual price.
    void AnaliticsController::OnBuySellElement(const BaseElementType& element, int n)
    {
        // Value is the gain or loss against the element's own price. With a price of 100, three
        // bought at 80 give 3 * 20 = 60, and two sold at 90 give -2 * 10 = -20, told with a count
        // of 2.
        const auto* prices = PlayerModel::I->ElementsPrices.TryGet(element._id);
        // Without a known price the whole usual price counts as the difference.
        const float price = !prices ? 0 : n < 1 ? prices->SellPrice : prices->BuyPrice;
        // Rounded for one piece and multiplied afterwards: a difference of 2.5 becomes 3, and four
        // pieces make 12.
        const int difference = ToIntHalfAway(static_cast<float>(element.Price) - price);
        OnElement(element, std::abs(n), n > 0 ? "Buy" : "Spent", n * difference);
    }

    void AnaliticsController::OnSocialBuy(const AnyItem& buy, const AnyItem& sel)
    {
        // What comes in less what goes out: goods worth 120 for goods worth 100 give 20 on the
        // bought side and -20 on the sold one. Only materials are told, so an exchange brings two
        // events, one or none.
        const int gain = buy.GetCost() - sel.GetCost();
        if (buy.Type == EVictoryPrizeType::Collection)
            OnCollection(buy.GetCollection(), buy.Count, "Buy", gain);
        if (sel.Type == EVictoryPrizeType::Collection)
            OnCollection(sel.GetCollection(), sel.Count, "Sell", -gain);
    }

    // ---- money ----

    void AnaliticsController::OnUpdateCurrency(const std::string& name, int add)
    {
        // The sign chooses the event and the amount goes without it; a change of 0 counts as
        // spending. ItemName carries the open screen, or the default one while there is no
        // interface.
        Tell(add >= 1 ? EarnVirtualCurrency : SpendVirtualCurrency,
             {{VirtualCurrencyName, name},
              {Value, std::abs(add)},
              {ItemName, NameOf(UIController::I ? UIController::I->SubScreen() : ESubScreen())}});
    }

    void AnaliticsController::OnCurrency(ECurrency currency, int add)
    {
        using enum ECurrency;
        switch (currency)
        {
        case Gold:
            // Gold goes into the day's figures as well as into an event of its own.
            NewStats.Add(add >= 1 ? EAnalit::GoldPlus : EAnalit::GoldMinus, std::abs(add));
            return OnUpdateCurrency("Gold", add);
        case Crystal: return OnUpdateCurrency("Crystals", add);
        case Trofey: return OnUpdateCurrency("Trophies", add);
        // Changes of these are not told at all.
        case Life:
        case Like:
        case hero2:
        case hero4:
        case hero6: return;
        // Drones bring no currency event. They go into the day's figures at their worth in gold,
        // under the screen that is open: three at 50 each pass on 150.
        case Drons:
        case DronYellow:
        case DronRed:
        case DronBlue: return OnUpdateResourcesDay(add * MainConstants::GetGoldCost(currency));
        default: OnUpdateCurrency(NameOf(currency), add);
        }
    }

    // ---- bonuses ----

    void AnaliticsController::OnUpdateBonus(EBonus bonus, int add)
    {
        using enum EBonusGroup;
        const auto& type = BonusData::Type(bonus);
        switch (type.Group)
        {
        // These two groups are told like money, under the bonus's own name.
        case None:
        case Fial: return OnUpdateCurrency(NameOf(bonus), add);
        case Uskor:
        case Usil:
        case Fan:
        case Star:
        case Pack:
            // Only gains are added, as crystals for the whole content: two bonuses with a Summ of
            // 100 are priced as 200 of their currency. Use is counted in OnUseBonus.
            if (add >= 1)
                NewStats.Add(EAnalit::BonusesAdd, MainConstants::GetCrystalCost(type.Currency, add * type.Summ));
            return;
        default: return;
        }
    }

    void AnaliticsController::OnUseBonus(EBonus bonus)
    {
        NewStats.Add(EAnalit::Help, EnumsExtensions::GetCrystallCost(bonus));
        Tell(ParamBonuses, {{ItemId, NameOf(bonus)}, {ContentType, NameOf(BonusData::Type(bonus).Group)}});
    }

    void AnaliticsController::OnBuyBonus(EBonus bonus, bool byCollection)
    {
        NewStats.Add(EAnalit::BonusesBuy, EnumsExtensions::GetCrystallCost(bonus));
        // The day's figure covers every purchase; only one paid for with materials goes on to be
        // told as spent on "Tech".
        if (!byCollection)
            return;
        const auto& type = BonusData::Type(bonus);
        const auto& buildings = PlayerModel::I->GetBuildings();
        // The cost in materials takes account of how many buildings of the bonus's type the player
        // has, and before his buildings are there it is reckoned with 0.
        const int owned = buildings ? buildings->GetAllBuildingsOfTypeCount(EnumsExtensions::ToBuilding(bonus)) : 0;
        OnCollection(type.Collection, type.GetCollectionCost(*PlayerModel::I->TerraPlayer, owned), "Tech", 0);
    }
}
