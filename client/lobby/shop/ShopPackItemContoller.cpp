/*
 * Draws the card of a bundle and sells it. Show fills it from the catalogue's offer, and for
 * ArchiPack the offer of the day then adds a timer and, unless sold out, replaces price and
 * contents. OnClick charges price_, so whatever was written there last is paid.
 */
#include "client/lobby/shop/ShopPackItemContoller.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/PremiumShop.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(ShopPackItemContoller)

    void ShopPackItemContoller::OnEnable()
    {
        CountDown();
    }

    bool ShopPackItemContoller::IsSoldOut() const
    {
        return !PlayerModel::I->Player->Features.IsFeatureTimeoutFinishedTime(Item->ItemId);
    }

    // The offer must not be null: it is read straight away, without the check that
    // ShopItemContoller makes.
    void ShopPackItemContoller::Show(const Ref<const ItemDescription>& offer)
    {
        Item = offer;
        price_ = offer->Price;
        Title->Content = TextLocalExt::LoadInfo(offer->ItemId).Name;
        ItemImage->Sprite = ImageExt::GetSprite(offer->ItemId);
        InfoImageButton->SetActive(false);
        TimerText->SetActive(false);

        const bool isSoldOut = IsSoldOut();
        ShowBonuses(isSoldOut ? std::vector<AnyItem>{} : offer->Bonuses);
        ShowPrice(isSoldOut ? LocalText::Get("Продано") : offer->PriceText,
                  isSoldOut ? ECurrency::None : offer->Currency);
        SelfButton->SetInteractable(!isSoldOut);

        // Comes last, because the second Show needs Item and writes over what was set above.
        const auto& ofTheDay = PlayerModel::I->Player->PremiumShop;
        if (offer->ItemId == EShopItem::ArchiPack && ofTheDay)
            Show(*ofTheDay);
    }

    void ShopPackItemContoller::Show(const PremiumShop& shop)
    {
        // Switched on before CountDown, which starts nothing for a hidden text. A sold-out card
        // still gets the timer, but not the new price.
        TimerText->SetActive(true);
        end_ = shop.Next;
        CountDown();
        if (IsSoldOut())
            return;
        price_ = shop.Cost;
        ShowBonuses(shop.Items);
        ShowPrice(std::to_string(shop.Cost), Item->Currency);
    }

    // The page's help hides the cards for a while, even while one gets its offer.
    void ShopPackItemContoller::CountDown()
    {
        // Show hides the text on cards without an offer of the day, so OnEnable starts nothing for
        // them.
        if (TimerText->IsActive())
            SceneComponentsExt::ShowTimer(*TimerText, end_);
    }

    void ShopPackItemContoller::ShowBonuses(const std::vector<AnyItem>& bonuses)
    {
        bonuses_.ShowInExists(bonuses, *BonusesRoot,
                              [](const AnyItem& item, TwoTextImageController& row)
                              {
                                  row.Count->Content = fmt::format("{}X", item.Count);
                                  row.Name->Content = TextLocalExt::Name(item);
                                  if (row.Image)
                                      row.Image->Sprite = ImageExt::GetSprite(item);
                              });
    }

    void ShopPackItemContoller::OnClick()
    {
        // With a catalogue price of 500 and an offer of the day at 300, price_ is 300.
        PlayerModel::I->TryBuy(price_, Item->Currency, Purchase());
    }
}
