#include <fmt/format.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/protocol/ESubScreen.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        // The server takes whole drones, job by job: of those that are at work, all must still be payable afterwards.
        int Spendable(ECurrency currency, const PlayerCurrencies& held)
        {
            if (!DestroySystem::I || !EnumsExtensions::IsDron(currency))
                return held.GetFloatMoney(currency);
            auto left = held;
            if (currency == ECurrency::DronYellow) // a new work is paid for when it is done, mostly as the last
                DestroySystem::I->TryPayBusy(left);
            for (int most = left.GetFloatMoney(currency);; --most) // below zero: so many are missing for the work alone
            {
                auto rest = held;
                rest.AddMoney(currency, -most);
                if (DestroySystem::I->TryPayBusy(rest))
                    return most;
            }
        }

        int Spendable(ECurrency currency)
        {
            return Spendable(currency, PlayerModel::I->Player->Currencies);
        }

        // So many he has to buy. Of drones that may be more than he lacks: the server pays the running works first.
        int Lacking(int summ, ECurrency currency)
        {
            int lacking = summ - Spendable(currency);
            const auto isEnough = [&]
            {
                auto purse = PlayerModel::I->Player->Currencies;
                purse.AddMoney(currency, lacking);
                return Spendable(currency, purse) >= summ;
            };
            while (EnumsExtensions::IsDron(currency) && !isEnough())
                ++lacking;
            return lacking;
        }
    }

    bool PlayerModel::TryBuy(int summ, ECurrency currency, const Action& onBuy, bool noPremium)
    {
        if (Spendable(currency) >= summ)
        {
            if (onBuy)
                onBuy();
            return true;
        }
        if (!noPremium)
            OpenShop(currency, Lacking(summ, currency), [=, this] { TryBuyWithoutPremiumShop(summ, currency, onBuy); });
        return false;
    }

    bool PlayerModel::TryBuy(const CurrencyAmmout& cost, const Action& onBuy)
    {
        return TryBuy(cost.Ammount, cost.Currency, onBuy);
    }

    bool PlayerModel::TryBuySend(int summ, ECurrency currency, const std::function<bool()>& onBuy)
    {
        // Also when it goes through later, after an exchange.
        return TryBuy(summ, currency,
                      [=]
                      {
                          if (onBuy())
                              ServerController::Game->SendChangeCurrency(-summ, currency);
                      });
    }

    bool PlayerModel::TryBuyWithoutPremiumShop(int summ, ECurrency currency, const Action& onBuy)
    {
        const int money = Spendable(currency);
        if (money < summ)
        {
            CLog::Error(fmt::format("Not buy {0}: {1}/{2}", NameOf(currency), summ, money));
            return false;
        }
        if (onBuy)
            onBuy();
        return true;
    }

    bool PlayerModel::TryBuyWithoutPremiumShop(const CurrencyAmmout& cost, const Action& onBuy)
    {
        return TryBuyWithoutPremiumShop(cost.Ammount, cost.Currency, onBuy);
    }

    // One request, priced by the server: a lost connection cannot come between the payment and the goods.
    bool PlayerModel::TryExchange(int summ, ECurrency currency, int summNew, ECurrency currencyNew, bool noPremium)
    {
        if (Spendable(currency) >= summ)
        {
            ServerController::Game->SendBuyCurrency({currencyNew, summNew});
            AudioCollection::Buy();
            return true;
        }
        if (!noPremium)
            OpenShop(currency, Lacking(summ, currency),
                     [=, this] { TryExchange(summ, currency, summNew, currencyNew); });
        return false;
    }

    void PlayerModel::OpenShop(ECurrency currency, int lacking, const Action& retry)
    {
        if (!GotoByCurrency(currency))
            PremiumShopController::I().Show(currency, lacking, retry);
    }

    // Crystals have a page of the shop to themselves.
    bool PlayerModel::GotoByCurrency(ECurrency currency)
    {
        if (currency != ECurrency::Crystal || !UIPlayController::I || UIObjects::IsDefeatActive())
            return false;
        if (PremiumShopController::IsOpen())
            PremiumShopController::I().Leave();
        UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopGems);
        return true;
    }
}
