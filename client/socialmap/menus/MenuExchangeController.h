#pragma once

#include <vector>

#include "client/socialmap/menus/ExchangeItemController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Client
{
    struct SocialMapPlayerController;

    // Offers of a player or a building.
    struct MenuExchangeController : Component
    {
        using Offer = Ref<SocialExchange>;

        Required<Object> ButtonsRoot;
        Required<ExchangeItemController> ButtonsPrefab;
        Link<Transform> Front; // comes before its neighbours when a player's offers are shown

        Link<Object> Nothing; // stands there while a player has none

        FIELDS_AFTER(Component, ButtonsRoot, ButtonsPrefab, Front, Nothing)

        PoolInstancer<Offer, ExchangeItemController> Buttons;

        void Show(const SocialMapPlayerController& player);
        void Show(const std::vector<Offer>& list, EBiom biom, bool left_right, int count, bool tower);
    };
}
