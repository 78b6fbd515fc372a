/*
 * Runs the panel for one chosen item or lot: selling, buying, taking back, handing over and taking
 * apart. Show sets the item and its first page, and the button handlers send a request and wait
 * for the reply. Most go through Await, which animates a success and then closes the panel. Taking
 * apart instead keeps it open for a result page, which FinishUnMake settles. Two pieces of state
 * guard this: isWaiting_ while a request is pending, and destroyResult_ until the player has
 * decided about the elements.
 */
#include "client/heroes/armory/ItemInArmoryActions.h"

#include <string>
#include <vector>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/AuctionInfo.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialTests.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"
#include "platform/objects/Clone.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ItemInArmoryActions)

    namespace
    {
        // Signs for the shift in AnimateRemove: pieces that leave the player fly right, those that
        // come to him fly left.
        constexpr float ToRight = 1, ToLeft = -1;

        std::string FeaturesOf(const BaseEquipment& item)
        {
            std::vector<std::string> words;
            for (const auto& feature : item.GetAllFeatures())
                words.push_back(StringExtensions::InColor(
                    fmt::format("{}{}, {}", feature->GetSymbol(), feature->X, feature->GetName()),
                    feature->GetColor()));
            return fmt::format("{}", fmt::join(words, "   "));
        }

        // Either link may be null, which counts as having no task and leaves AuctionButton
        // disabled.
        bool HasItemsTask()
        {
            const auto& social = PlayerModel::I->TerraPlayer->Social;
            return social && social->SocTests && social->SocTests->IsHasItemsTask();
        }
    }

    void ItemInArmoryActions::OnWake()
    {
        ServerController::Game->OnDestroyEquipmentResult.Add(this, &ItemInArmoryActions::OnDestroyEquipmentResult);
        // The lots are requested again after any failure; OperationDenied merely adds a message
        // first.
        ServerController::Game->OnBuyLotFailed.Add(this,
                                                   [](EErrorCode why)
                                                   {
                                                       if (why == EErrorCode::OperationDenied)
                                                           LobbyMessages::Tell("ArmoryNewcomer");
                                                       PlayerModel::I->RequestAuctionLots(); // another was faster
                                                   });
    }

    // False while a reply is pending or a result of taking apart is undecided, since both still
    // need Item and its card in the list.
    bool ItemInArmoryActions::CanUpdateList() const
    {
        return !isWaiting_ && !destroyResult_;
    }

    // Pages are compared by address, so the argument must be one of these three objects; any other
    // would hide them all.
    void ItemInArmoryActions::ShowPage(const Object& page)
    {
        for (const auto& one : {Actions, ItemSell, ItemUnMake})
            one->SetActive(one == &page);
    }

    void ItemInArmoryActions::Show(const Ref<BaseEquipment>& item, const Ref<Lot>& lot)
    {
        const auto& model = *PlayerModel::I;
        Item = item;
        LotItem = lot;
        // Assigning a fresh value also resets the asking price to the worth and the percentage to
        // 100, so changes made for the previous item do not carry over.
        price_ = {item->Price, model.Player->Achivements.GetCount(EStartMapBonus::UntouchedLands)};
        SetActive(true);
        ShowPage(*Actions);
        ItemName->Content = TextLocalExt::LoadInfoXL(*item).Name;
        Feature->Content = FeaturesOf(*item);

        // With as many lots as MaxAuctionItems the button stays visible but disabled, and its
        // caption gives the reason.
        const bool hasRoom = std::ssize(model.Inventory->MyLots) < model.Inventory->Params.MaxAuctionItems;
        SellButton->SetActive(!lot);
        SellButton->SetInteractable(hasRoom);
        SellButton->SetCaption(LocalText::Get(hasRoom ? "ArmorySell" : "ArmoryNoLotRoom"));
        UnMakeButton->SetActive(!lot);
        AuctionButton->SetActive(!lot);
        AuctionButton->SetInteractable(HasItemsTask());
        ShowLot();
    }

    // Without a lot everything here is hidden. Another player's lot shows the buy button, an own
    // lot the button to get it back with its views, and an own lot in the TakeBack state only the
    // timer.
    void ItemInArmoryActions::ShowLot()
    {
        const bool isOwn = LotItem && LotItem->OwnerId == PlayerModel::Id();
        IsTakeBack = isOwn && LotItem->State == ELotState::TakeBack;
        BuyButton->SetActive(LotItem && !isOwn);
        GetItBackButton->SetActive(isOwn && !IsTakeBack);
        PokazyText->SetActive(isOwn && !IsTakeBack);
        TimerText->SetActive(IsTakeBack);
        if (!LotItem)
            return;
        BuyButton->SetCaption(fmt::format("{}: {}", TextResource::Купить, LotItem->Price));
        const bool isAdvertised = PlayerModel::I->Player->Bonuses.IsActive(EBonus::PAuctionAdvertising);
        PokazyText->Content = fmt::format("{}: {}\n{}", TextResource::Показы, LotItem->Pokazi,
                                          LocalText::Get(isAdvertised ? "ArmoryAdvertised" : "ArmoryNotAdvertised"));
    }

    void ItemInArmoryActions::OnFrame()
    {
        // IsTakeBack is set only together with a lot, so LotItem needs no check here. Once
        // VidachaTime has passed the difference turns negative, and 0 is shown instead.
        if (IsTakeBack)
            TimerText->Content = Times::ToTimeStringHS(std::max(LotItem->VidachaTime - Times::Now, 0));
    }

    // An undecided result is settled before anything else. During a pending request the panel
    // stays open, so that the reply still finds Item.
    void ItemInArmoryActions::OnHide()
    {
        if (destroyResult_)
            UnMakeSell();
        else if (!isWaiting_)
            Close();
    }

    void ItemInArmoryActions::Close()
    {
        // Several paths end here, so a repeated call must not refresh the list again.
        if (!GetObject().IsActiveSelf())
            return;
        SetActive(false);
        Item = nullptr;
        ArmoryController::I->UpdateCurrentView();
    }

    // The list stays as it is until the answer: after a refusal nothing has moved.
    void ItemInArmoryActions::Await(Button& button, OperationCode request, float way, std::function<void()> onDone)
    {
        isWaiting_ = true;
        ReplyWait::Begin(button, request,
                         [this, way, onDone = std::move(onDone)](bool isDone)
                         {
                             isWaiting_ = false;
                             if (isDone)
                             {
                                 // Must come before Close, which clears the Item by which the card
                                 // is looked up. A refusal skips the animation and onDone but
                                 // still closes the panel.
                                 AnimateRemove(way);
                                 if (onDone)
                                     onDone();
                             }
                             Close();
                         });
    }

    void ItemInArmoryActions::AnimateRemove(float way)
    {
        constexpr float Far = 700, Seconds = 0.9f;
        AudioCollection::Cash();
        // The list may have no card for the item; then only the sound is played.
        const auto* card = ArmoryController::I->ItemList->ViewOf(Item.get());
        if (!card || !InnerUIController::I)
            return;
        // The copy lives on the effects layer and not in the card, so it can finish its flight
        // while the list is rebuilt. It moves by 700 to either side and is destroyed when the
        // tweens end, after 0.9 seconds.
        auto& piece = *Clone(BuySellPref, {.Parent = InnerUIController::I->EffectsLayer,
                                           .Position = card->ItemIcon->GetTransform().Position()});
        piece.Sprite = card->ItemIcon->Sprite;
        Tweens::Move(piece.Area(), EAxis::X, way * Far, Seconds).ByAmount().SetEase(EEase::InCubic);
        Tweens::Fade(piece, 0, Seconds).SetEase(EEase::InCubic);
        piece.GetObject().Destroy(Seconds);
    }

    // ---- the auction ----

    void ItemInArmoryActions::OpenSell()
    {
        if (isWaiting_)
            return;
        ShowPage(*ItemSell);
        PublishButton->RestFor(); // nobody has read its price before the second of two quick taps
        SellValue2->Content = LocalText::Get("ArmoryWorth", Item->Price);
        // A step of 0 fills in the text and applies the bounds: a piece worth 0 is already offered
        // for 1.
        SellX(0);
    }

    void ItemInArmoryActions::SellX(int percents)
    {
        price_.Change(percents);
        SellValue->Content =
            fmt::format("{}<size=26><color=Quiet> ({})</color></size>", price_.Price, price_.GetMarkup());
    }

    void ItemInArmoryActions::Sell()
    {
        // The piece may have left the inventory while the page was open; then there is nothing to
        // offer and no request is sent.
        if (!PlayerModel::I->Inventory->HasItem(Item->_id))
            return Close();
        PlayerModel::I->SellItem(*Item, price_.Price, price_.Percent);
        Await(*PublishButton, OperationCode::PublishLot, ToRight);
    }

    void ItemInArmoryActions::OpenBuy()
    {
        // The callback may run after the panel is gone, hence the check of self. Capturing the lot
        // ties the purchase to the one whose price was passed on, even if Show has switched
        // LotItem since.
        PlayerModel::I->TryBuy(LotItem->Price, ECurrency::Gold,
                               [self = Link(this), lot = LotItem]
                               {
                                   if (self)
                                       self->BuyLot(lot);
                               });
    }

    void ItemInArmoryActions::BuyLot(const Ref<Lot>& lot)
    {
        PlayerModel::I->BuyItem(*lot);
        // The deal is announced only after a success, and the captured lot keeps its data
        // available until then.
        Await(*BuyButton, OperationCode::TryBuyLot, ToLeft,
              [lot]
              {
                  GameEvents::OnAuctionDeal(
                      AuctionInfo{std::dynamic_pointer_cast<BaseEquipment>(lot->Entity), lot->value, lot->Price});
              });
    }

    void ItemInArmoryActions::GetBackLot()
    {
        PlayerModel::I->GetItemBackFromAuction(*LotItem);
        Await(*GetItBackButton, OperationCode::UnpublishLot, ToLeft);
    }

    void ItemInArmoryActions::EquipmentToSocial()
    {
        if (isWaiting_)
            return;
        ServerController::Game->SendEquipmentToSocial(*Item);
        Await(*AuctionButton, OperationCode::EquipmentToSocial, ToRight);
    }

    // ---- taking apart ----

    void ItemInArmoryActions::OpenUnMake()
    {
        if (isWaiting_)
            return;
        if (!PlayerModel::I->Inventory->HasItem(Item->_id))
            return Close();
        PlayerModel::I->UnmakeItem(*Item);
        isWaiting_ = true;
        // Await would close the panel on the reply, but the result page has yet to be shown.
        // OnDestroyEquipmentResult accepts a result only while isWaiting_ is set, so it has to
        // arrive before this callback clears the flag.
        ReplyWait::Begin(*UnMakeButton, OperationCode::DestroyEquipment, [this](bool) { isWaiting_ = false; });
    }

    void ItemInArmoryActions::OnDestroyEquipmentResult(const DestroyEquipmentResult& result)
    {
        if (!isWaiting_ || !result.Element)
            return;
        // From here on destroyResult_ keeps CanUpdateList false, even after isWaiting_ has been
        // cleared.
        destroyResult_ = result;
        ShowPage(*ItemUnMake);
        const auto& element = *result.Element;
        UnMakeCountValue->Content = fmt::format("{} ×{}", TextLocalExt::LoadInfo(element).Info.Name, element.Quantity);
        // The count stays hidden until the animation ends, so as not to give the outcome away. An
        // inactive panel plays no animation and shows it at once.
        UnMakeCountValue->SetEnabled(false);
        UnMakeSellValue->Content = LocalText::Get("ArmorySellElements", element.GetBasePrice());

        std::vector<Ref<Sprite>> possible;
        for (const auto& drop : result.DropElementItemResult)
            possible.push_back(ImageExt::GetSpriteFull(drop.Element.get()));
        ElementScroller->SetElements(ImageExt::GetSpriteFull(&element), std::move(possible));
        ElementScroller->StartRotate();
        if (!IsActive())
            return UnMakeCountValue->SetEnabled(true);

        // Without a card for the item the animation starts at the scroller instead.
        const auto* card = ArmoryController::I->ItemList->ViewOf(Item.get());
        const auto place = (card ? card->ItemIcon->GetTransform() : ElementScroller->GetTransform()).Position();
        Clone(UnMakeAnimPref, {.Parent = InnerUIController::I->EffectsLayer, .Position = place})
            ->Play(UnmakeTypeE::Armor,
                   [count = UnMakeCountValue]
                   {
                       if (count)
                           count->SetEnabled(true);
                   });
    }

    // The same request with the quantity below 0 keeps them.
    void ItemInArmoryActions::FinishUnMake(bool keeps)
    {
        // Taking the result out makes a second call return at once, so the elements are settled
        // only once. It also lets CanUpdateList answer true again before Close refreshes the list.
        const auto result = std::exchange(destroyResult_, std::nullopt);
        if (!result)
            return;
        if (!keeps)
            AudioCollection::Cash();
        // For 5 elements the request carries 5 to sell them and -5 to keep them.
        ServerController::Game->SendSellElement(result->Element->_id, result->Element->Quantity * (keeps ? -1 : 1),
                                                true);
        // Raised before Close, which sets Item to null.
        GameEvents::OnDestroyEquipment(Item, *result, keeps);
        Close();
    }
}
