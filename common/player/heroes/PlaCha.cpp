/*
 * Answers for a player together with one hero; Player must be set, while a missing hero adds 0.
 */
#include "common/player/heroes/PlaCha.h"

#include "common/player/Player.h"

namespace Trelvane::Common
{
    EZvanie PlaCha::GetZvanie() const
    {
        return Player->GetZvanie(Character.get());
    }

    int PlaCha::GetZvanieRating() const
    {
        return Player->Rating.Goals.Value + (Character ? Character->Rating.Flags.Value : 0);
    }
}
