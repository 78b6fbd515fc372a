/*
 * Declares the panel that lists war players: Show makes the rows from a prefab below a root and
 * ties each to a common card.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct LocationWarPlayer;
}

namespace Trelvane::Client
{
    struct LocationWarPlayerController;
    struct PlayerInfoController;

    // The best players of a location's war.
    struct LocationWarPlayersController : Component
    {
        Required<Text> Title;
        Required<Object> PlayersRoot;
        Required<LocationWarPlayerController> PlayerPrefab;
        Required<PlayerInfoController> PlayerInfo; // the card of one of them
        PoolInstancer<Ref<LocationWarPlayer>, LocationWarPlayerController> Players;

        // Players is left out of the fields, because Show fills it at run time from PlayerPrefab.
        FIELDS_AFTER(Component, Title, PlayersRoot, PlayerPrefab, PlayerInfo)

        void Show(const std::vector<Ref<LocationWarPlayer>>& players, const std::string& title);
    };
}
