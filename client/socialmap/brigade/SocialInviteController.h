#pragma once

#include "common/protocol/people/SocialInvite.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // An invitation to another player's location. It floats over the planet's map.
    struct SocialInviteController : Component
    {
        Required<Text> Name, PowerIco;
        Required<Image> Hero, Zvanie, Location;
        Required<Button> Goto;

        FIELDS_AFTER(Component, Name, PowerIco, Hero, Zvanie, Location, Goto)

        SocialInviteInfo Invite;

        void Show(const SocialInviteInfo& invite);
    };
}
