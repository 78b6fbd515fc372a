/*
 * Draws one offer, either a player's or a building's, and sends the server what the player does
 * with it. Both Show overloads draw the goods through ShowGoods and ShowTaken, then set which
 * buttons can be used and bind their handlers to this very offer. A tap that goes through rests
 * its button, calls Send and, for a trade but not for a cancellation, tells the map screen through
 * ExpectTrade what should come and go. The field exchangeSpacePort decides whether OnFrame runs a
 * clock.
 */
#include "client/socialmap/menus/ExchangeItemController.h"

#include <cmath>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/actions/SocialTrade.h"
#include "common/social/requests/ResourceExchangeCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"

namespace Trelvane::Client
{
    RECORDS(ExchangeItemController)

    namespace
    {
        // Seconds for a button that was tapped: with the server's answer the next offer moves up under the same finger.
        constexpr float Rest = 1;

        // Separates the goods whose count in Held depends on the building from those counted alike
        // in both.
        bool IsUnitsOrMoney(const AnyItem& item)
        {
            return item.Type == EVictoryPrizeType::Mob || item.Type == EVictoryPrizeType::Currency;
        }
    }

    // The gold is null except with ExchangeGold, and the biome is None except for a building's
    // offer.
    void ExchangeItemController::Send(const std::string& id, const Offer& offer, ESocialExchangeCommand command,
                                      EBiom biom, const Ref<AnyItem>& gold)
    {
        ServerController::Game->SendResourceExchange(id, offer, command, biom, "", gold);
    }

    // The new offer replaces shown_ in the same step that yields the old one. A first drawing has
    // nothing to compare with, and an equal offer leaves the buttons alone. Both From and To must
    // be set, as they are dereferenced unchecked.
    void ExchangeItemController::ShowGoods(const SocialExchange& exchange)
    {
        // What somebody else has done moves the others up to his finger.
        if (const auto before = std::exchange(shown_, exchange); before && !before->IsEqual(exchange))
            for (const auto& button : {Button, ButtonClose, ButtonGold})
                if (button->TakesClicks()) // else he has just taken one himself
                    button->RestUnderFinger(Attention::Surprise);
        TextFrom->Content = std::to_string(exchange.From->Count);
        ImageFrom->Sprite = ImageExt::GetSprite(*exchange.From);
        ImageTo->Sprite = ImageExt::GetSprite(*exchange.To);
    }

    // A non-empty Exchange string marks the offer as taken. The colour is set in both cases, so
    // that an entry reused for a free offer doesn't stay dim.
    void ExchangeItemController::ShowTaken(const SocialExchange& exchange)
    {
        constexpr float dim = 0.5F;
        const bool isTaken = !exchange.Exchange.empty();
        Exchange->Content = InLanguage(exchange.Exchange); // a neighbour's name
        ImageTo->Color = Color::White.WithAlpha(isTaken ? dim : 1);
    }

    // ---- a player's ----

    void ExchangeItemController::Show(const Offer& exchange, const std::string& playerId)
    {
        // Without this, an entry that showed a spaceport's offer before would have OnFrame write
        // its clock over the text cleared below.
        exchangeSpacePort = nullptr;
        TextTime->Content.clear();
        const bool isOwn = playerId == PlayerModel::Id(), isTaken = !exchange->Exchange.empty();
        ShowGoods(*exchange);
        ShowTaken(*exchange);
        ButtonClose->SetActive(isOwn && !isTaken);
        // The whole amount must be there: with 2 held and 3 asked for, the button stays off.
        const bool canPay = PlayerModel::Params.GetCount(*exchange->To) >= exchange->To->Count;
        Button->IsInteractable = !isOwn && !isTaken && canPay;
        // An own or taken offer binds no new handler to this button, so one left from an earlier
        // offer has to go.
        Button->OnClick.Clear();
        TextTo->Content = std::to_string(exchange->To->Count);
        if (isOwn)
            SceneComponentsExt::SetOnClick(*ButtonClose,
                                           [this, exchange, playerId]
                                           {
                                               ButtonClose->RestFor(Rest);
                                               Send(playerId, exchange, ESocialExchangeCommand::Cancel, EBiom::None,
                                                    nullptr);
                                           });
        else if (!isTaken)
        {
            // Only a matching collection shows what is held beside what is asked; otherwise the
            // plain count set above stays.
            const auto& collections = PlayerModel::I->Player->Collections.Collections;
            for (const auto& held : collections)
                if (AnyItem(held.Id, held.Count).IsEqual(*exchange->To))
                    TextTo->Content = fmt::format("{}/{}", held.Count, exchange->To->Count);
            SceneComponentsExt::SetOnClick(*Button,
                                           [this, exchange, playerId]
                                           {
                                               Button->RestFor(Rest);
                                               Send(playerId, exchange, ESocialExchangeCommand::Exchange, EBiom::None,
                                                    nullptr);
                                               // From is what this player receives and To what he
                                               // gives, the reverse of how the offer's owner sees
                                               // it. The call follows Send because it concerns the
                                               // request just made.
                                               SocialMapUIController::I->ExpectTrade(*exchange->From, *exchange->To);
                                           });
        }
        // A taken offer is passed as if it were own: both get the price 0, which hides the gold
        // button.
        ShowGold(exchange, playerId, isOwn || isTaken);
    }

    void ExchangeItemController::ShowGold(const Offer& exchange, const std::string& playerId, bool isOwn)
    {
        const auto& own = SocialMapUIController::PlayerCurrent;
        const int price = isOwn ? 0 : SocialTrade::GoldPrice(*exchange->To);
        // The player's entry is empty when he is not on the map, so it is tested before
        // HasPersonInBuilding dereferences it.
        const bool isForGold = price > 0 && own && SocialTrade::HasPersonInBuilding(*own);
        ButtonGold->SetActive(isForGold);
        if (!isForGold)
            return;
        CountGold->Content = std::to_string(price);
        SceneComponentsExt::SetOnClick(*ButtonGold,
                                       [this, exchange, playerId, price]
                                       {
                                           // The money is checked at the tap, since it may have
                                           // changed after the drawing. With 39 gold for a price
                                           // of 40 he gets the message, and nothing is sent.
                                           if (PlayerModel::I->GetMoney(ECurrency::Gold) < price)
                                               return SocialMapUIController::I->TellFor(LocalText::Get("SocialTooFew"));
                                           ButtonGold->RestFor(Rest);
                                           // The gold takes the place of To both in the request
                                           // and in the expected trade.
                                           const auto gold = MakeRef<AnyItem>(ECurrency::Gold, price);
                                           Send(playerId, exchange, ESocialExchangeCommand::ExchangeGold, EBiom::None,
                                                gold);
                                           SocialMapUIController::I->ExpectTrade(*exchange->From, *gold);
                                       });
    }

    // ---- a building's ----

    int ExchangeItemController::Held(const AnyItem& item, bool isTower) const
    {
        // The result is only for the text held/asked; the tap handler makes its own count. Goods
        // that are neither mobs, currency nor a collection give 0.
        const auto& model = *PlayerModel::I;
        if (!IsUnitsOrMoney(item))
            return item.Type == EVictoryPrizeType::Collection
                       ? model.Player->Collections.GetCollectionCount(item.GetCollection())
                       : 0;
        // At a spaceport crystals are counted, whichever mob or currency the offer names.
        if (!isTower)
            return model.GetMoney(ECurrency::Crystal);
        // A tower counts allies of all kinds together, and none while there is no TerraPlayer.
        if (item.Type == EVictoryPrizeType::Mob)
            return model.TerraPlayer ? model.TerraPlayer->Allies.CountAll() : 0;
        const auto money = item.GetCurrency();
        return money == ECurrency::DronBlue || money == ECurrency::DronRed ? model.GetMoney(money) : 0;
    }

    void ExchangeItemController::Show(const Offer& exchange, EBiom biom, bool left_right, bool istower, int countL)
    {
        const auto command =
            istower ? ESocialExchangeCommand::ExchangeTower : ESocialExchangeCommand::ExchangeSpaceport;
        // Only a spaceport's offer is kept for the clock; a tower's clears the field, and its time
        // stays empty.
        exchangeSpacePort = istower ? nullptr : exchange;
        TextTime->Content.clear();
        auto& clock = TextTime->GetTransform();
        const auto at = clock.LocalPosition();
        // The side comes from the sign alone, so repeated calls don't flip it: X of -40 becomes 40
        // when left_right is true, and 40 stays 40.
        clock.SetLocalPosition({left_right ? std::abs(at.X) : -std::abs(at.X), at.Y, at.Z});

        const bool isTaken = !exchange->Exchange.empty();
        ShowGoods(*exchange);
        ShowTaken(*exchange);
        TextTo->Content = fmt::format("{}/{}", Held(*exchange->To, istower), exchange->To->Count);
        // Both are switched off here because the same entry may have shown a player's offer
        // before.
        ButtonClose->SetActive(false);
        ButtonGold->SetActive(false);
        // Too few goods don't switch the button off; the tap then answers with a message. The lock
        // on countL holds only while IsLockEnabled is on.
        Button->IsInteractable = !isTaken && (countL > 0 || !MainConstants::IsLockEnabled);
        SceneComponentsExt::SetOnClick(*Button,
                                       [this, exchange, command, biom]
                                       {
                                           if (PlayerModel::Params.GetCount(*exchange->To) < exchange->To->Count)
                                               return SocialMapUIController::I->TellFor(LocalText::Get("SocialTooFew"));
                                           Button->RestFor(Rest);
                                           // A building's offer goes out under the player's own
                                           // id, with the biome beside it.
                                           Send(PlayerModel::Id(), exchange, command, biom, nullptr);
                                           SocialMapUIController::I->ExpectTrade(*exchange->From, *exchange->To);
                                       });
    }

    void ExchangeItemController::OnFrame()
    {
        if (!exchangeSpacePort)
            return;
        // Time that has run out stays at 00:00 instead of going negative. Seconds are cut off:
        // 5400 left gives 1 hour and 90 - 60 = 30 minutes, shown as 01:30, while 59 left already
        // shows 00:00.
        const int left = std::max(0, exchangeSpacePort->TimeCreate - Times::Now), hours = left / 3600;
        TextTime->Content = fmt::format("{:02}:{:02}", hours, left / 60 - 60 * hours);
    }
}
