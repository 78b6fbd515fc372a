/*
 * Declares the shop window, reached through the shared link I; a caller names a currency, the
 * amount missing and a callback for the purchase.
 */
#pragma once

#include <functional>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    // With its underlying type given, the enum can be passed by value without its full definition.
    enum class ECurrency : int;
}

namespace Trelvane::Client
{
    // Offers what lacks for a purchase.
    struct PremiumShopController : Platform::Component
    {
        static inline Platform::Link<PremiumShopController> I;

        FIELDS_AFTER(Component)

        void Show(Common::ECurrency currency, int missing, std::function<void()> onBuy);
    };
}
