/*
 * Sells a player the currency he lacks and points to other ways to get it. Show keeps the request,
 * works out its price and fades the window in; Draw fills it again when the wallet changes. The
 * buy button hides the window, pays through PlayerModel, sends the order and lets AfterBuy watch
 * the wallet until the amount is there, when the caller's callback runs. Leaving in another way
 * runs no callback. Show pushes a request on onBuy_ and Leave pops one.
 */
#include "client/lobby/shop/PremiumShopController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/base/stock/DronsUIController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/shop/ShopItems.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"
#include "platform/time/Routine.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(PremiumShopController)

    namespace
    {
        constexpr float FadeSeconds = 0.1f;
        constexpr float CheckSeconds = 0.2f; // between two looks into the wallet
        // Sixty looks 0.2 seconds apart give the order about 12 seconds before AfterBuy gives up.
        constexpr int MostChecks = 60;

        // Takes the request by value because the coroutine outlives the call that starts it. The
        // callback runs at most once, and is dropped if the time runs out or the player model goes
        // away.
        Routine AfterBuy(BuyRequest buy, int wanted)
        {
            for (int check = 0; check < MostChecks; ++check)
            {
                co_await RealSeconds{CheckSeconds};
                if (!PlayerModel::I)
                    co_return;
                if (PlayerModel::I->GetMoney(buy.Need.Currency) < wanted)
                    continue;
                if (buy.OnBuy)
                    buy.OnBuy();
                co_return;
            }
            Log::Error("AfterBuy End By Time");
            PremiumShopController::CheckNoLifes();
        }

        // Boards and furnaces have a way out of their own: any other loses what was paid for them.
        bool IsAtABoard()
        {
            const auto screen = UIController::I ? UIController::I->ActiveUI() : EScreen::None;
            return screen == EScreen::CraftUI || screen == EScreen::MeltUI || screen == EScreen::WeaponCraftUI;
        }

        // One kind of drones stands in for another.
        int Held(ECurrency currency)
        {
            return PlayerModel::I->Player->Currencies.GetFloatMoney(currency);
        }

        int GetSecondsToFull(Building& harvester)
        {
            const auto& model = *PlayerModel::I;
            const float gathered =
                CapsulesConstants::HarvesterGetAddCurrentGold(harvester, model.Terra->Map, *model.Player);
            // The share still to gather, times the time for a whole filling: with 30 of 120
            // gathered and 3600 seconds for a full store, 0.75 is missing, which gives 2700
            // seconds.
            const float missing = 1 - gathered / static_cast<float>(CapsulesConstants::HarvesterGoldLimit(harvester));
            return ToIntTruncated(missing * static_cast<float>(CapsulesConstants::GetHarvesterTimeToFull(
                                                harvester, PlayerModel::Params)));
        }

        // The buildings fill side by side, so the longest wait counts and not the sum: 600 and 900
        // seconds give 900. Zero makes ShowTimer show no time.
        int GetSecondsToFullGold()
        {
            auto& model = *PlayerModel::I;
            int seconds = 0;
            if (!model.Terra)
                return seconds;
            for (const auto& harvester : model.GetBuildings(EBuilding::TacticHarvester))
                if (harvester->IsActive())
                    seconds = std::max(seconds, GetSecondsToFull(*harvester));
            for (const auto& radar : model.GetBuildings(EBuilding::TacticRadar))
                if (radar->IsActive())
                    seconds =
                        std::max(seconds, Times::RadarLimitRestoreTime - CapsulesConstants::RadarGetTimeToFull(*radar));
            return seconds;
        }

        // The shop opens first and the drone is picked a second later. The player may have left by
        // then, so ShowBuy is called only if the drones' window is active.
        void OrderDrones(ECurrency drone)
        {
            UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDrones);
            Dock::SetDelay(UIPlayController::I.Get(), 1,
                           [drone]
                           {
                               if (UIObjects::IsActive<DronsUIController>())
                                   UIObjects::Loaded<DronsUIController>()->ShowBuy(drone);
                           });
        }
    }

    PremiumShopController& PremiumShopController::I()
    {
        if (!m_)
        {
            m_ = UIObjects::GetCommonWindow<PremiumShopController>("PremiumShop");
            m_->SetActive(false);
        }
        return *m_;
    }

    void PremiumShopController::OnWake()
    {
        // Has to be read before the alpha is set to zero: Show fades the backdrop in up to this
        // value.
        backEndAlpha_ = Back->Alpha();
        Back->SetAlpha(0);
        Window->SetAlpha(0);
    }

    void PremiumShopController::OnEnable()
    {
        // The window stays active while it fades out, so changes of the wallet still arrive then;
        // isShown_ keeps them from redrawing what is already left.
        Listen(ServerController::Game->OnUpdateCurrency,
               [this]
               {
                   if (isShown_)
                       Draw();
               });
    }

    // A pack or time has brought what lacked. Nobody must pay for it again, and what he wanted it for is his to repeat.
    void PremiumShopController::OnFrame()
    {
        // With 5 held and 3 asked for, enough_ is 8, and the window goes by itself once 8 are
        // held. Request is empty before the first Show, so isShown_ is tested first.
        if (!isShown_ || Held(Request->Need.Currency) < enough_)
            return;
        ShopItemLeft->SelfButton->LetCoveredRest(Attention::Surprise);
        Leave();
    }

    void PremiumShopController::Show(ECurrency currency, int neededAmmount, std::function<void()> onBuy)
    {
        Show({currency, neededAmmount}, std::move(onBuy));
    }

    void PremiumShopController::Show(const CurrencyAmmout& need, std::function<void()> onBuy)
    {
        if (need.Ammount < 0)
            return;
        const auto screen = UIController::I ? UIController::I->ActiveUI() : EScreen::None;
        Request.emplace(need, ShopItems::GetCost(need, screen, *PlayerModel::I->Player), std::move(onBuy));
        if (need.Currency == ECurrency::Keys) // sold by the pack
        {
            const auto pack = need.GetNearestPack();
            // A lack of 2 keys with a nearest pack of 10 becomes a request for 10 at the pack's
            // price. The change must come before the copy into onBuy_, which is what gets bought.
            Request->Need.Ammount = pack->Count;
            Request->Cost = pack->GetCost();
        }
        onBuy_.push_back(*Request);
        // Counts from the amount asked for, not from the pack. With an amount of zero and no
        // minimum of 1, OnFrame would find enough at once and close the window.
        enough_ = Held(need.Currency) + std::max(need.Ammount, 1);

        isShown_ = true;
        SetActive(true);
        // A fade-out still running ends in SetActive(false), which would hide the window that has
        // just been opened.
        fade_.Kill();
        fade_ = Sequence()
                    .Append(Tweens::Fade(*Back, backEndAlpha_, FadeSeconds))
                    .Join(Tweens::Fade(*Window, 1, FadeSeconds));
        ServerComponentsExt::InitTitle(*Title, ESubScreen::ShopFeatured); // the language may be another one by now
        Tweens::Kill(Title->GetTransform(), true);
        SceneComponentsExt::ShowTitleEffect(*Title);
        SceneComponentsExt::DOScaleAnimation(ImageMain->GetTransform(), 3, 1.1f, 0.4f);
        Draw();
        for (const auto& button : {ButtonBuy, ButtonFind, ShopItemLeft->SelfButton, ShopItemRight->SelfButton})
            button->RestUnderFinger(Attention::Surprise);
        if (UIController::I)
            UIController::I->LieOver(*this, ESubScreen::PremiumShop);
    }

    void PremiumShopController::Draw()
    {
        const auto& need = Request->Need;
        const auto& cost = Request->Cost;
        const auto pack = need.Currency == ECurrency::Keys ? need.GetNearestPack() : nullptr;
        ImageMain->Sprite = pack ? ImageExt::GetSprite(pack->ItemId) : ImageExt::GetSpriteBig(need.Currency);
        TextCount->Content = fmt::format("+{}", need.Ammount);
        TextTitle->Content =
            need.Currency == ECurrency::Crystal
                ? LocalText::Get("ShortageCrystals", need.Ammount)
                : fmt::format("{} {}", TextResource::Приобрестинедостающие, TextLocalExt::Name(need.Currency));
        TextWallet->Content = LocalText::Get("ShortageWallet", TextLocalExt::Name(cost.Currency),
                                             PlayerModel::I->GetMoney(cost.Currency));
        ButtonBuy->SetCaption(StringExtensions::ToCostString(cost.Ammount));
        ImageCost->Sprite = ImageExt::GetButtonSprite(cost.Currency);
        EnableBuyButton(*Request);
        ShopItemLeft->ShowNearestPack(need, pack.get());
        // Must follow the left card, whose Item is set by the call before. This card offers the
        // currency of the price, in case that is short too.
        ShopItemRight->ShowNearestPack(cost, ShopItemLeft->Item.get());
        ShowFind(need.Currency);
    }

    // Crystals have no price but themselves: they can only be earned.
    void PremiumShopController::EnableBuyButton(const BuyRequest& buy)
    {
        ButtonBuy->SetActive(buy.Cost.Currency != buy.Need.Currency);
        // A cost of zero locks the button just as too small a wallet does.
        ButtonBuy->SetInteractable(buy.Cost.Ammount > 0 && PlayerModel::I->CanBuy(buy.Cost.Currency, buy.Cost.Ammount));
    }

    // Hides the timer and the way first, since an earlier drawing may have left them on; the
    // branch for the currency then turns on what applies. Crystals at a board get neither.
    void PremiumShopController::ShowFind(ECurrency currency)
    {
        const auto& model = *PlayerModel::I;
        // The ways into the world's shop use UIPlayController unchecked when clicked, so they are
        // offered only while this is true.
        const bool isInWorld = UIPlayController::I && UIPlayController::I->IsActive();
        TextTimer->SetActive(false);
        ButtonFind->SetActive(false);
        if (currency == ECurrency::Gold)
            ShowTimer("ShortageGoldTimer", GetSecondsToFullGold());
        else if (currency == ECurrency::Life)
            ShowTimer("ShortageLifeTimer", model.Player->Currencies.GetLifeRestoreFull());
        else if (currency == ECurrency::Crystal && !model.Player->Characters.empty() && !IsAtABoard())
            ShowWay("ShortageCraft",
                    [] { UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerCraftTasks, true); });
        else if (currency == ECurrency::Keys && isInWorld)
            ShowWay("ShortageKeys", [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopEssentials); });
        else if (currency >= ECurrency::Drons && currency <= ECurrency::DronBlue)
        {
            // Reached for the currencies from Drons to DronBlue, so the drone kinds must stay
            // together in ECurrency. The timer takes one interval for each drone missing: 3 below
            // the limit at 300 seconds each make 900, and a full stock makes no timer.
            auto& drones = model.TerraPlayer->Drons;
            if (const int waiting = drones.AddByTime(*model.Player, false); waiting > 0) // he has only to fetch them
                ShowState("ShortageDronesWait", std::to_string(waiting));
            else
                ShowTimer("ShortageDroneTimer", drones.AddIterval * (drones.Limit - model.GetMoney(ECurrency::Drons)));
            if (isInWorld)
                ShowWay("ShortageDrones", [currency] { OrderDrones(currency); });
        }
    }

    // No time: nothing works for it, or it is full already.
    void PremiumShopController::ShowTimer(const std::string& key, int seconds)
    {
        if (seconds > 0)
            ShowState(key, Times::ToTimeStringHM(seconds));
    }

    void PremiumShopController::ShowState(const std::string& key, const std::string& value)
    {
        TextTimer->SetActive(true);
        TextTimer->Content = fmt::format("{}: <color=Text>{}</color>", LocalText::Get(key), value);
    }

    // The window is left before go runs, so that it is out of the way when go opens something
    // else. A click during the fade-out finds isShown_ false, which keeps go from running twice.
    void PremiumShopController::ShowWay(const std::string& key, std::function<void()> go)
    {
        ButtonFind->SetActive(true);
        TextFind->Content = LocalText::Get(key);
        SceneComponentsExt::SetOnClick(*ButtonFind,
                                       [this, go = std::move(go)]
                                       {
                                           if (!isShown_)
                                               return;
                                           Leave();
                                           go();
                                       });
    }

    void PremiumShopController::OnBuyClick()
    {
        if (!isShown_ || ShopItemLeft->SelfButton->IsWaiting()) // a pack may be on its way
            return;
        // Copied before Leave, which pops it off the stack.
        const auto buy = onBuy_.back();
        Leave();
        // The delay is longer than the 0.1 seconds of the fade, so the payment comes after the
        // window has gone. It hangs on PlayerModel because the window is inactive by then.
        Dock::SetDelay(
            PlayerModel::I, CheckSeconds,
            [buy]
            {
                if (!PlayerModel::I->TryBuy(buy.Cost.Ammount, buy.Cost.Currency, [&buy] { OnBuy(buy); }, true))
                    CheckNoLifes();
            });
    }

    // The wait is for what he holds now and the amount together: the amount alone he may have held all along.
    void PremiumShopController::OnBuy(const BuyRequest& buy)
    {
        // Read before the order goes out, so that its result is not counted in already: holding 3
        // and buying 5, AfterBuy waits for 8.
        const int wanted = PlayerModel::I->GetMoney(buy.Need.Currency) + buy.Need.Ammount;
        ServerController::Game->SendBuyCurrency(buy.Need);
        PlayerModel::I->Run(AfterBuy(buy, wanted));
    }

    // The number of requests is looked at before Leave pops one. hadFallen is taken at the moment
    // of closing, but whether he is choosing is asked a second later, when he may have moved on.
    void PremiumShopController::Close()
    {
        if (!isShown_)
            return;
        if (onBuy_.size() <= 1)
            Dock::SetDelay(PlayerModel::I, 1,
                           [hadFallen = !DefeatUIController::IsRespawned()]
                           {
                               if (!hadFallen || DefeatUIController::IsChoosing()) // else he returns without a life
                                   CheckNoLifes();
                           });
        Leave();
    }

    // Clears isShown_ at once, though the window stays active until the fade ends. Later clicks
    // and frames thus see that it is over, and pop_back cannot run twice for one Show.
    void PremiumShopController::Leave()
    {
        if (!isShown_)
            return;
        isShown_ = false;
        fade_.Kill();
        fade_ = Sequence()
                    .Append(Tweens::Fade(*Back, 0, FadeSeconds))
                    .Join(Tweens::Fade(*Window, 0, FadeSeconds))
                    .Join(Tweens::Fade(*Title, 0, FadeSeconds))
                    .OnDone(this, [this] { SetActive(false); });
        if (UIController::I)
            UIController::I->Leave(*this);
        onBuy_.pop_back();
    }

    void PremiumShopController::CheckNoLifes()
    {
        if (!PlayerModel::I->Player->Currencies.IsHasLife() && UIController::I &&
            UIController::I->ActiveUI() != EScreen::LobbyUI && !IsAtABoard())
            UIController::I->SwitchScreen(EScreen::LobbyUI, true, ESubScreen::LobbyRegistration, false);
    }
}
