#pragma once

#include <functional>
#include <optional>

#include "client/heroes/armory/AskingPrice.h"
#include "client/heroes/items/ElementsScroller.h"
#include "client/heroes/items/UnmakeAnimController.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What can be done with the chosen entry of the armoury: sell it or take it apart, buy it, or take one's own lot
    // back.
    struct ItemInArmoryActions : Component
    {
        Required<Text> ItemName, Feature;
        Required<Object> Actions, ItemSell, ItemUnMake; // its three pages
        Required<Button> SellButton, UnMakeButton, AuctionButton, BuyButton, GetItBackButton;
        Required<Text> PokazyText, TimerText; // of an own lot
        Required<Text> SellValue, SellValue2;
        Required<Button> PublishButton;
        Required<UnmakeAnimController> UnMakeAnimPref;
        Required<ElementsScroller> ElementScroller;
        Required<Text> UnMakeCountValue, UnMakeSellValue;
        Required<Image> BuySellPref; // the piece that flies away

        FIELDS_AFTER(Component, ItemName, Feature, Actions, ItemSell, ItemUnMake, SellButton, UnMakeButton,
                     AuctionButton, BuyButton, GetItBackButton, PokazyText, TimerText, SellValue, SellValue2,
                     PublishButton, UnMakeAnimPref, ElementScroller, UnMakeCountValue, UnMakeSellValue, BuySellPref)
        OPERATIONS(&ItemInArmoryActions::OnHide, &ItemInArmoryActions::OpenSell, &ItemInArmoryActions::SellX,
                   &ItemInArmoryActions::Sell, &ItemInArmoryActions::OpenUnMake, &ItemInArmoryActions::UnMakeSell,
                   &ItemInArmoryActions::UnMakeGet, &ItemInArmoryActions::OpenBuy, &ItemInArmoryActions::GetBackLot,
                   &ItemInArmoryActions::EquipmentToSocial)

        Ref<BaseEquipment> Item;
        Ref<Lot> LotItem;        // none for a piece of the inventory
        bool IsTakeBack = false; // the player's own lot is on its way back to him

        void Show(const Ref<BaseEquipment>& item, const Ref<Lot>& lot);
        void OnHide(); // elements that were neither sold nor kept are sold

        // Not while it waits for the server, or for the player's choice about the elements.
        bool CanUpdateList() const;

        void OpenSell();
        void SellX(int percents);
        void Sell();
        void OpenUnMake();
        void UnMakeSell() { FinishUnMake(false); }
        void UnMakeGet() { FinishUnMake(true); }
        void OpenBuy();
        void GetBackLot();
        void EquipmentToSocial();

        void OnWake() override;
        void OnFrame() override;

    private:
        void ShowPage(const Object& page);
        void ShowLot();
        void OnDestroyEquipmentResult(const DestroyEquipmentResult& result);
        void FinishUnMake(bool keeps);
        void BuyLot(const Ref<Lot>& lot);
        void Await(Button& button, OperationCode request, float way, std::function<void()> onDone = {});
        void AnimateRemove(float way); // 1 is to the right
        void Close();

        AskingPrice price_;
        std::optional<DestroyEquipmentResult> destroyResult_;
        bool isWaiting_ = false;
    };
}
