/*
 * Names five record types in a single RECORDS list, where PlayerOptions has a RECORDS line in its
 * own source file, next to its methods.
 */
#include "base/Records.h"

#include "common/craft/BaseElementArmor.h"
#include "common/player/ChatPageEventArgs.h"
#include "common/player/GameState.h"
#include "common/player/bonuses/LastVictoryBonusResults.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/progress/Clan.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/ERatingOrder.h"

// Records that are nothing but their fields.
namespace Trelvane::Common
{
    RECORDS(ChatPageEventArgs, Clan, GameState, LastVictoryBonusResults, PlayerCraft)
}
