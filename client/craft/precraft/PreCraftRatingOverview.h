#pragma once

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // How the player has done in a quest that he has won: his hammers, and his place among all.
    struct PreCraftRatingOverview : Component
    {
        Required<Text> Rating, Position;

        FIELDS_AFTER(Component, Rating, Position)
    };
}
