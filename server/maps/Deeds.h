#pragma once

#include "common/player/progress/EHistory.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    // What a player does on his map. Behind each: what its kind names.
    enum class EDeed
    {
        Kill,           // the EMob
        BossKill,       // the EMob
        Death,          //
        Landing,        // the EBuilding
        CapsuleLanding, // the EBuilding
        Upgrade,        // the EBuilding
        Repair,         // the EBuilding
        Restore,        // the EBuilding
        Capture,        // the cell, as its number
        Defence,        // the cell
        Explore,        // the cell
        Destroy,        // the ETerraObject
        Harvest,        // the ECollection
        OpenBox,        //
        Citizen,        //
        Loyalist,       //
        Day,            //
        DestroyTrigger, //
        Coin,           // the EBattleSkill
        Storage,        // the ETerraTrigger
        SilverBox,      //
        MeltBox,        // the battle skill and its rarity, as DaylikTypeLootToGold has them
        Mend,           // of buildings: the count is their health
        Effectivity,    // the building's place: the count is in percent
        Research,       // the EResearchBlock
        AllyLevel,      // the EMob
        DroneLevel,     // the ECurrency
        Skill,          //
        Sale,           // the count is in gold
        Gift,           // to a neighbour: the count is its worth
        TitanPart,      // the count is the material that was sent
        Operation       // a party has come home from one
    };

    // The one place that takes a deed to everything that counts it: the daily quests, the history for the day's
    // report, the goals, the map's targets and their race. It tells the player what has moved; the holding's counters
    // are the caller's.
    void CountDeed(Request& request, EDeed deed, int kind = 0, int count = 1);

    // A gift to another player, whichever way it has reached him.
    void CountGift(Request& request);

    // For a goal that counts something else than deeds, on a map and elsewhere.
    void CountGoal(Request& request, Common::ETask goal, int count);

    // As many as his rank allows.
    void DrawGoals(Request& request);

    // For a target that no deed of the list stands for. One that the player does not play for is passed over.
    void CountTarget(Request& request, Common::EMainTarget target, int count = 1);

    // Points in the race of one group of targets.
    void CountRace(Request& request, Common::EMainTargetGroup group, int points);

    // For the day's report alone.
    void AddHistory(Request& request, Common::EHistory what, int kind = 0, int count = 1);
}
