#pragma once

#include "common/player/bonuses/ArtBonuses.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One artefact in the bar.
    struct ArtBonusController : Component
    {
        Required<Image> Bonus, Rarety, Border;
        Required<Platform::Button> Button;
        Required<Text> Timer;

        FIELDS_AFTER(Component, Bonus, Rarety, Border, Button, Timer)

        ArtBonus Shown;

        void Show(const ArtBonus& bonus, bool overLimit);
        void ShowTimer(); // of one in storage; the server hears when it has expired
    };
}
