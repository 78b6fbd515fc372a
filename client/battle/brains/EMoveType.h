#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // The rule by which a computer-driven fighter moves.
    ENUM(EMoveType, int,
         NotMove,           // stands, and fights who comes onto his home terra
         MoveToOwner,       // follows his owner and fights near him
         WarpToBase,        // guards his home terra
         FreeMove,          // chases whomever he finds
         ToPoint,           // walks to his base point and fights on the way
         ToPointNoFight,    // walks there, whatever happens
         DefendBase,        // roams around the landing capsule
         StayToBase,        // does nothing
         FreeMoveToOwner,   // fights anywhere, then drifts back to his owner
         FreeMoveOnlyTerra, // fights on the terra under him, and never on the player's
         MoveToPlayer)      // only a request: MoveToOwner with the hero
}
