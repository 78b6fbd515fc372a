/*
 * Gives the cards of the shop their price, their purchase and the description that lies over them.
 * The methods read the offer from Item, so it has to be set before a purchase or a description is
 * asked for.
 */
#include "client/lobby/shop/BaseShopItemContoller.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(BaseShopItemContoller)

    std::function<void()> BaseShopItemContoller::Purchase() const
    {
        // Takes the id and a link to the button, not the card itself: by the time of the call the
        // card may show another offer, and the button may be gone.
        return [button = SelfButton, item = Item->ItemId]
        {
            ServerController::Game->SendShop(item);
            if (button)
                ReplyWait::Begin(*button, OperationCode::UseShop);
        };
    }

    void BaseShopItemContoller::ShowPrice(const std::string& text, ECurrency currency)
    {
        BuyButtonValue->Content = text;
        // With None the text is still set, but the picture is hidden and no sprite is looked up.
        BuyButton->SetActive(currency != ECurrency::None);
        if (currency != ECurrency::None)
            BuyButton->Sprite = ImageExt::GetButtonSprite(currency);
    }

    void BaseShopItemContoller::OnInfoClick()
    {
        InfoImageButton->SetActive(true);
        auto& about = InfoImageButton->GetObject(); // over all that the card has
        about.SetSiblingIndex(about.Parent()->ChildCount());
        InfoText->Content = TextLocalExt::LoadInfo(Item->ItemId).Description;
        AudioCollection::StandardClick();
        GameEvents::OnShowInfo(NameOf(Item->ItemId));
    }

    void BaseShopItemContoller::OnInfoImageClick()
    {
        InfoImageButton->SetActive(false);
        AudioCollection::StandardClick();
    }
}
