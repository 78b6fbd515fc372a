/*
 * Declares the card's widgets and the two calls that fill them one after the other, joined by the
 * player they share.
 */
#pragma once

#include "client/ui/widgets/HeroClassesController.h"
#include "client/ui/widgets/MedalsController.h"
#include "common/operations/LocationWarPlayer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    // A forward declaration is enough, as the header only takes it by reference.
    struct PlayerInfo;
}

namespace Trelvane::Client
{
    // The card of another player: at once what a list knows of him, the rest when the server has answered.
    struct PlayerInfoController : Component
    {
        Required<Image> Portret, HeroRace;
        Required<Text> PlayerName, HeroName, HeroCP, HeroLvl, Days, Message;
        Required<MedalsController> Medals;
        Required<HeroClassesController> Classes;
        Required<Button> AddFriendButton, CloseButton;

        FIELDS_AFTER(Component, Portret, HeroRace, PlayerName, HeroName, HeroCP, HeroLvl, Days, Message, Medals,
                     Classes, AddFriendButton, CloseButton)

        LocationWarPlayer _player;

        // Can be called again for another player while the card is open; the new id then replaces
        // the old one.
        void Show(const LocationWarPlayer& player);
        // Changes nothing unless the id is that of the last Show.
        void OnPlayerInfo(const PlayerInfo& player);

        void OnEnable() override;
    };
}
