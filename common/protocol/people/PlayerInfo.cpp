/*
 * Copies the public details out of a player and his current hero; his other heroes are left out.
 */
#include "common/protocol/people/PlayerInfo.h"

#include "base/Records.h"
#include "common/player/Player.h"

namespace Trelvane::Common
{
    RECORDS(PlayerInfo)

    PlayerInfo::PlayerInfo(Player& player, bool isFriend)
        : Medals(player.Results.Medals),
          PlayerName(player.Name),
          IsFriend(isFriend),
          Id(player._id),
          ReferalCode(player.Account.ReferalCode)
    {
        const auto hero = player.GetCurrentCharacter();
        // The fields below are read through the hero, so a player without one can't be described;
        // the exception carries his id.
        if (!hero)
            throw std::invalid_argument("a player without a hero: " + player._id);
        Level = hero->Level;
        HeroName = hero->Name;
        Hero = hero->HeroType;
        Race = hero->RaceType;
        Classes = hero->Classes;
        Message = hero->Message;
    }
}
