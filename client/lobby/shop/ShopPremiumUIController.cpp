/*
 * Requests the premium offer each time the page is enabled and shows the answer when it comes back
 * as an event. Plus is shown only for an offer of exactly two things.
 */
#include "client/lobby/shop/ShopPremiumUIController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/player/shop/PremiumShop.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client
{
    RECORDS(ShopPremiumUIController)

    void ShopPremiumUIController::OnEnable()
    {
        ShopUIController::OnEnable();
        // Listening comes before the request, so that the answer cannot arrive unheard.
        Listen(ServerController::Game->OnPremiumShop, &ShopPremiumUIController::OnPremiumShop);
        ServerController::Game->SendAddBonus(EServerCommand::GetPremiumShop);
    }

    void ShopPremiumUIController::OnPremiumShop(const PremiumShop& shop)
    {
        Plus->SetActive(shop.Items.size() == 2);
        if (ArchiPack->IsActive()) // a card that is shown later reads the offer from the player
            ArchiPack->Show(shop);
    }
}
