#pragma once

#include "client/lobby/shop/ShopPackItemContoller.h"
#include "client/lobby/shop/ShopUIController.h"

namespace Trelvane::Common
{
    struct PremiumShop;
}

namespace Trelvane::Client
{
    // The page of the monthly boxes and of the server's offer of the day.
    struct ShopPremiumUIController : ShopUIController
    {
        Required<Object> Plus; // between the two things of an offer
        Required<ShopPackItemContoller> ArchiPack;

        FIELDS_AFTER(ShopUIController, Plus, ArchiPack)

        void OnPremiumShop(const PremiumShop& shop);

        void OnEnable() override;
    };
}
