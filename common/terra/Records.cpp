/*
 * Passes the data types of the terrain side of the game to the RECORDS macro from base/Records.h,
 * all in one source file. The five lists group them by subject: map and terrain, buildings,
 * research and locations, reverse attacks, and finally the player's terrain state with counters,
 * allies, slots and drones. The includes bring in the definitions of the listed types, so a type
 * added to a list needs its header here too.
 */
#include "base/Records.h"

#include "common/equipment/combat/CombatProfile.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/reports/DayReport.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/GlobalMapData.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TerraForce.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/TerrainDataConnector.h"
#include "common/terra/TerrainNodeDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingTemplate.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/generation/TerraConnect.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/Vector3Net.h"

namespace Trelvane::Common
{
    // Each type stands in one list only, and a new one should be added once, in the group it
    // belongs to. TerraConnect is written with its namespace because it lives in Domain::Terra,
    // while the other names are found from Trelvane::Common. The calls take no semicolon.
    RECORDS(TerrainDataConnector, TerrainNodeDescription, ChangedTerraNode, TerraChanges, TerraBuilding, TerraBuildings,
            Domain::Terra::TerraConnect, TerraReward, TerraRewards, TerraTrigger, TerrainDataDescription, BaseMap,
            BaseTerra, GlobalMapData)

    RECORDS(BuildingEffect, Building, BuildingComand, BuildingTemplate, BuildingsContainer, BaseBuildings,
            PlayerBuildingsDebug)

    RECORDS(Research, ResearchLine, ResearchInfo, ResearchBlock, PlayerResearches, SubLocation, PlayerLocations)

    RECORDS(ReverseAttack, OfflineAttakReport, PlayerReverseAttacks, TerraBoss)

    RECORDS(TerraPlayer, PlayerCounters, TerraForce, PlayerAlly, PlayerAllies, OrderItemResult, PlayerSlot, PlayerSlots,
            PlayerDron, PlayerDrons)
}
