#pragma once

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/progress/EZvanie.h"

namespace Trelvane::Common
{
    struct Character;
    struct Player;

    // A player with one of his heroes. It refers to the profile, which must outlive it.
    struct PlaCha
    {
        Common::Player* Player = nullptr;
        Ref<Common::Character> Character; // may be none

        EZvanie GetZvanie() const;
        int GetZvanieRating() const;
    };
}
