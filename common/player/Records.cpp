#include "base/Records.h"

#include "common/craft/BaseElementArmor.h"
#include "common/player/ChatPageEventArgs.h"
#include "common/player/Clan.h"
#include "common/player/GameState.h"
#include "common/player/LastVictoryBonusResults.h"
#include "common/player/PlayerCraft.h"
#include "common/protocol/ERatingOrder.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"

// Records that are nothing but their fields.
namespace Trelvane::Common
{
    RECORDS(ChatPageEventArgs, Clan, GameState, LastVictoryBonusResults, PlayerCraft)
}
