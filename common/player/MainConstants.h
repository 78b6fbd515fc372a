#pragma once

#include <array>
#include <string>
#include <string_view>

#include "common/player/MainConstantsTable.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    struct Building;
    struct Character;
    struct League;
    struct PlayerAlly;
    struct PlayerDron;
}

// The numbers of the rules that several subsystems read, and the formulas that price things and scale damage.
namespace Trelvane::Common::MainConstants
{
    // Switches. The developer console turns them.
    inline bool IsLockEnabled = true; // features stay locked until their level
    inline bool IsOnDeahtForCraft = true;
    inline bool NoDamage = false;
    inline bool IsReplicaDebug = false;
    inline bool NoMobs = false;
    inline bool NoReverse = false;
    inline bool FreeReferallRewards = false;
    inline bool IsUnlockOpers = false;
    inline bool SkipPuzles = false;
    inline bool NoSpells = false;

    const std::string& Server(); // the name of this machine
    bool IsRelease();            // it is one of the public servers

    constexpr int HollowDepth = 2;
    constexpr int MapWidth = 9; // terras
    constexpr int MapHeight = 9;
    constexpr int DaylikShowPriorityMax = 100;
    constexpr int SuperBuildingUnlockCost = 5000;

    extern const std::array<float, 62> EquipmentLevelPercents; // by level

    // The worth of one unit in gold. Drones are worth more in a higher league; without one, the current league counts.
    int GetGoldCost(ECurrency cur);
    int GetGoldCost(ECurrency cur, const League& league);
    int GetCrystalCost(ECurrency cur, int count);
    int GetGoldCostLife(int hasGold); // the more gold a player has, the dearer a life

    int GetUpgradeGoldCost(int form, int up, int cost);
    constexpr int LevelForOpenNextForm(int form)
    {
        return form * 3 + 3;
    }
    constexpr int BuildingsForLevelCount(int form)
    {
        return form * 15 + 15;
    }
    int GetCountForOpenNextForm(const Building& b);
    float GetCostFormCoefficients(int stars);

    int XpForNextLevel(const PlayerAlly& a);
    int XpForNextLevel(const PlayerDron& d);

    float GetEquipmentLevelMod(int level);
    float GetDamageCoef(int level, int sharpening); // sharpening in percent
    float GetDamageCoef30(int level, int sharpening);
    float GetDamageCoef30(const Character& c); // by the weapon in the right hand

    bool IsPlayer(std::string_view owner); // ids of players are longer than those of mobs and of the system

    MapPos GetMapPos(float x, float z); // the cell of a place in the world
}
