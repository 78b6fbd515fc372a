#pragma once

#include "client/socialmap/center/SubLocationButtonController.h"

namespace Trelvane::Client
{
    struct InfoImageController;
    struct LocationWarBossController;

    // A place of a location over which players and bosses are at war. State is the bar of their flags, Info the time
    // that is left.
    struct LocationWarController : SubLocationButtonController
    {
        Required<LocationWarBossController> Boss;
        Required<Platform::Button> BorderButton; // its picture is the coloured border
        Required<Platform::Button> BonusButton;  // what the winner gets
        Required<Object> BattleGroup;
        Required<Text> PlayersText;
        Required<InfoImageController> Message;
        Required<Text> Invites; // a mark: somebody invites him there

        FIELDS_AFTER(SubLocationButtonController, Boss, BorderButton, BonusButton, BattleGroup, PlayersText, Message,
                     Invites)

        void ShowMap() override {} // the war tells how it is shown
        void Show(const LocationWar& w);
        void ShowBorder(float share = 1); // of its opacity
        void ShowInvites() { ShowInvites(Id, *Invites); }

        static void ShowInvites(ELocation id, Text& invites);
        static Color GetBorderColor(EWarState state);

        void OnWake() override;
        void OnStart() override;

    private:
        void ShowBattle(const LocationWar& w);
        void Choose();

        EWarState war_ = EWarState::None;
    };
}
