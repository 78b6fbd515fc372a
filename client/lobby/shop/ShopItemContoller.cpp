/*
 * Draws one offer of the shop as a card and sells it on a click. Show first puts the card into a
 * common state and then lets the kind of offer change it: a landing capsule, a daily pack, running
 * or not, or the starter pack. OnClick sorts by similar kinds to choose how to pay. The offer
 * stays in Item, which the click and the timed redraw in OnFrame both read, so Show has to come
 * before them.
 */
#include "client/lobby/shop/ShopItemContoller.h"

#include <array>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/base/landing/LandingSystem.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/ShopItems.h"
#include "common/player/shop/ShopResourceAdder.h"
#include "common/player/shop/StarterPack.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(ShopItemContoller)

    namespace
    {
        constexpr int FirstCapsule = ToNumber(EShopItem::LandingLanding);

        // Relies on the capsules standing together in EShopItem, with LandingLanding first and
        // LandingAegis last.
        bool IsCapsule(EShopItem item)
        {
            return item >= EShopItem::LandingLanding && item <= EShopItem::LandingAegis;
        }

        bool IsOwned(EShopItem capsule)
        {
            return capsule == EShopItem::LandingLanding || PlayerModel::I->Player->GetFeatureValue(capsule) > 0;
        }

        // A pack of daily portions while it runs.
        const PlayerFeature* RunningPack(EShopItem item)
        {
            // Value is read as the last second of the pack, and only for items listed in Adders.
            // An item that is not listed, not owned or past that second gives null.
            const auto* pack =
                ShopResourceAdder::Adders().contains(item) ? PlayerModel::I->Player->GetFeature(item) : nullptr;
            return pack && pack->Value >= Times::Now ? pack : nullptr;
        }

        void Land(const Ref<const ItemDescription>& offer)
        {
            if (!LandingSystem::I)
                return;
            const auto capsule = ShopItemContoller::ToCapsuleId(offer->ItemId);
            UIPlayController::I->CloseCurrentUI();
            // The old one takes off in the world, which rests below a window.
            Dock::DoWhen3dGame(LandingSystem::I, 0, [capsule] { LandingSystem::I->DoLand(capsule); });
            LOG(Info, fmt::format("LandCapsule{0}", NameOf(capsule)));
            GameEvents::OnBuy(*offer);
        }
    }

    // Both enums must list the capsules in the same order, the buildings from number 0:
    // LandingLanding gives 0, and the item two places after it gives 2.
    EBuilding ShopItemContoller::ToCapsuleId(EShopItem item)
    {
        return static_cast<EBuilding>(ToNumber(item) - FirstCapsule);
    }

    void ShopItemContoller::Show(const Ref<const ItemDescription>& offer)
    {
        Item = offer;
        SetActive(offer != nullptr);
        if (!offer)
            return;

        const auto id = offer->ItemId;
        const auto info = id == EShopItem::None ? Info() : TextLocalExt::LoadInfo(id);
        // The card may have shown another offer before. Left alone, its blink would go on, and a
        // redraw time already past would make OnFrame draw the card anew on every frame.
        blink_.Kill();
        redrawAt_ = 0;
        // A blink killed halfway leaves the text at some size in between.
        BuyButtonValue->GetTransform().SetScale(1);
        constexpr float glimpse = 0.5F; // of a neighbouring page's offer
        ItemImage->Material = offer->Enabled || !Materials::I ? nullptr : Materials::I->BlackWhite;
        ItemImage->SetAlpha(offer->Enabled ? 1 : glimpse);
        Title->Content = offer->Enabled ? info.Name : "";
        InfoButton->SetActive(offer->Enabled && StringExtensions::Length(info.Description) > 2);
        InfoImageButton->SetActive(false);
        ItemImage->SetActive(id != EShopItem::None);
        SelfButton->SetActive(offer->Enabled);
        if (id != EShopItem::None)
            ItemImage->Sprite =
                id < EShopItem::Drons ? ImageExt::GetSprite(id) : ImageExt::GetSprite(offer->NewCurrency);
        if (!offer->Enabled)
            return Disable("", false);

        SelfButton->SetInteractable(true);
        ShowPrice(offer->PriceText, offer->Currency);
        CountRoot->SetActive(true);
        ParametrsImage->SetActive(false);
        DiscountRoot->SetActive(offer->HasDiscount());
        DiscountValue->Content = offer->DiscountText;
        CountValue->Content = (offer->Count < 1 ? "" : std::to_string(offer->Count)) +
                              (offer->CountBonus > 0 ? StringExtensions::ToStringPlusMinus(offer->CountBonus) : "");

        // The running pack is asked for before the plain daily one, since both are listed in
        // Adders and the later test would catch it too.
        if (IsCapsule(id))
            ShowCapsule(id);
        else if (const auto* pack = RunningPack(id))
            ShowPortion(*pack);
        else if (const auto* daily = ShopResourceAdder::Adders().TryGet(id))
            CountValue->Content += "\n" + LocalText::Get("ShopDaily", daily->Resource.Count);
        else if (id == EShopItem::StarterPack)
            ShowStarterPack();
    }

    // Time is when the next portion falls due and Value when the pack ends. With an end at 1000, a
    // Time of 900 seen at 880 counts down and locks the button; from 900 on the portion can be
    // taken, and a Time of 1000 means that none is left.
    void ShopItemContoller::ShowPortion(const PlayerFeature& pack)
    {
        if (pack.Time >= pack.Value) // the last one is taken
            return Disable(LocalText::Get("ShopBought"), true);
        const bool isDue = pack.Time <= Times::Now;
        const int portion = ShopResourceAdder::Adders().TryGet(pack.Type)->Resource.Count;
        ShowPrice(isDue ? StringExtensions::ToStringPlusMinus(portion)
                        : Times::ToTimeStringHM(Times::GlobalSecondsFromNow(pack.Time)),
                  ECurrency::None);
        SelfButton->SetInteractable(isDue);
        CountValue->Content =
            LocalText::Get("ShopBought") + "\n" + LocalText::Get(isDue ? "ShopTakePortion" : "ShopNextPortion");
        // Until the portion is due the card is redrawn each minute and at the due second itself:
        // 150 seconds ahead, that is after 60, 120 and 150.
        if (isDue)
            blink_ = SceneComponentsExt::DoBlinkMin(BuyButtonValue->GetTransform(), 1, -1);
        else
            redrawAt_ = std::min(pack.Time, Times::After(60));
    }

    void ShopItemContoller::OnFrame()
    {
        if (redrawAt_ != 0 && Times::Now >= redrawAt_)
            Show(Item);
    }

    void ShopItemContoller::ShowStarterPack()
    {
        ShowParametrs(StarterPack::Drones, StarterPack::Lives, StarterPack::Allies, StarterPack::Slots);
        // While days are left the card shows their number in place of the price and takes no
        // click.
        if (const int days = StarterPack::GetDaysLeft(*PlayerModel::I->Player); days > 0)
            Disable(fmt::format("{} {}", days, TextResource::Дн), true);
    }

    // Returns whether the capsule is owned. One not owned keeps the price that Show has set; an
    // owned one loses it, because choosing it again costs nothing.
    bool ShopItemContoller::ShowCapsule(EShopItem id)
    {
        const auto& type = CapsulesConstants::GetCapsuleDescription(ToCapsuleId(id));
        ShowParametrs(type.DronsCount, type.Lifes, type.AllyLimit, type.SlotsCount);
        if (!IsOwned(id))
            return false;

        if (const auto landing = PlayerModel::I->Landing(); landing && landing->Id == type.Id)
            Disable(TextResource::Выбрано, true);
        else
            ShowPrice(TextResource::Выбрать, ECurrency::None);
        return true;
    }

    void ShopItemContoller::ShowParametrs(int drones, int lives, int allies, int slots)
    {
        ParametrsImage->SetActive(true);
        CountValue->Content.clear();
        // The order must be that of the texts in Parametrs, and at() throws if there are fewer
        // than four of them.
        const std::array values{drones, lives, allies, slots};
        for (size_t i = 0; i < values.size(); ++i)
            Parametrs.at(i)->Content = std::to_string(values[i]);
    }

    // Writes over the price, so it has to run after the common part of Show. The flag says whether
    // CountRoot stays in sight.
    void ShopItemContoller::Disable(const std::string& text, bool count)
    {
        ShowPrice(text, ECurrency::None);
        DiscountRoot->SetActive(false);
        CountRoot->SetActive(count);
        SelfButton->SetInteractable(false);
    }

    void ShopItemContoller::ShowNearestPack(const CurrencyAmmout& amount, const ItemDescription* other)
    {
        Show(ShopItems::GetPack(amount.Currency).empty() ? nullptr : amount.GetNearestPack(other));
    }

    void ShopItemContoller::ShowStarterPackOrRandom()
    {
        ShopPage offers;
        for (const auto& [id, offer] : ShopItems::Items())
            if (offer->Shop != ESubScreen::ShopPacks)
                offers.push_back(offer);
        Show(SceneComponentsExt::Random(offers));
    }

    // In force: the daily packs of ShopResourceAdder.
    void ShopItemContoller::ShowAllyPack(int procent, int costProcent)
    {
        // Needs an offer in Item already. The copy with the new price goes back into Item because
        // OnClick pays what stands there. The cost is cut to a whole number: 12.9 becomes 12, and
        // anything below 1 becomes 0, which locks the button.
        const auto deal =
            PlayerModel::I->TerraPlayer->Allies.GetBuyAllyProcentCost(procent, costProcent, PlayerModel::I->League());
        auto offer = *Item; // the catalogue's own stays as it is
        offer.Price = ToIntTruncated(deal.Cost);
        Item = MakeRef<const ItemDescription>(offer);

        int allies = 0;
        for (const auto& [ally, count] : deal.BuyAllyCount)
            allies += count;
        CountValue->Content = std::to_string(allies);
        SelfButton->SetInteractable(offer.Price > 0);
        ShowPrice(offer.Price > 0 ? StringExtensions::ToCostString(offer.Price) : "N/a", offer.Currency);
    }

    void ShopItemContoller::OnClick()
    {
        AudioCollection::UiClick();
        auto& model = *PlayerModel::I;
        // The callbacks hold this reference, so they keep the offer clicked even if the card shows
        // another by the time the reply comes.
        const auto offer = Item;
        const auto id = offer->ItemId;
        const auto buy = Purchase();
        if (IsCapsule(id) && !IsOwned(id))
        {
            model.TryBuy(model.Player->Features.GetFeatureCost(id),
                         [offer, button = SelfButton]
                         {
                             ServerController::Game->SendBuyPlayerFeature(offer->ItemId, 1, offer->Price,
                                                                          offer->Currency);
                             // The card may be gone by now; without its button there is no waiting
                             // for the reply and no landing.
                             if (button)
                                 ReplyWait::Begin(*button, OperationCode::PlayerFeature,
                                                  [offer](bool isDone)
                                                  {
                                                      if (isDone)
                                                          Land(offer);
                                                  });
                         });
            return;
        }

        // An owned capsule lands without payment, and a running pack only asks for its portion,
        // with no TryBuy before it. Drones and lives go through TryExchange.
        if (IsCapsule(id))
            Land(offer);
        else if (RunningPack(id))
            buy();
        else if (id != EShopItem::Drons && id != EShopItem::Lifes)
        {
            if (model.TryBuy(offer->Price, offer->Currency, buy))
                GameEvents::OnBuy(*offer);
        }
        else if (model.TryExchange(offer->Price, offer->Currency, offer->CountAll(), offer->NewCurrency))
        {
            ReplyWait::Begin(*SelfButton, OperationCode::BuyCurrency);
            GameEvents::OnBuy(*offer);
        }
        // Also reached when the payment was refused, so listeners learn of a click and not of a
        // sale.
        OnBuy();
    }
}
