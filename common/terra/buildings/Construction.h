#pragma once

#include <optional>
#include <vector>

#include "base/Ref.h"
#include "base/Result.h"

namespace Trelvane::Common
{
    enum class EBuff : int;
    enum class EBuilding : int;
    enum class ETerraReward : int;

    struct BaseBuildings;
    struct BaseTerra;
    struct Building;
    struct CurrencyAmmout;
    struct Location;
    struct Player;
    struct PlayerBuildings;
    struct PlayerParams;
    struct TerraPlayer;
}

// Where a player may build, what, and for how much.
namespace Trelvane::Common::Construction
{
    constexpr int MaxForm = 2;
    constexpr int TopResearchLevel = 12;
    constexpr float FirstHealth = 0.1F; // of what has just begun to rise

    int FreeFormsCount(EBuilding type); // between which the player chooses while he places it
    std::optional<EBuff> BuffOf(ETerraReward reward, EBuilding building); // for standing on it
    bool IsRelocated(const Building& building);                           // it was taken down to be put up again
    bool IsWithinLimit(const Building& building, const PlayerBuildings& own, const Location& location);
    int LeagueOf(Player& player, const TerraPlayer& holding); // whose buildings he may build and research
    bool IsResearching(const TerraPlayer& player);            // one of his three researches runs
    CurrencyAmmout GetRepairCost(const Building& building, const Player& player);

    // Of what a player asks for only kind, form, place and turn count. The rest is as a new building of his has it.
    Result<Ref<Building>> Plan(const PlayerParams& owner, const Building& asked);
    std::optional<Failure> CheckOffer(const PlayerParams& owner, const Building& planned); // he may build such a one
    std::optional<Failure> CheckPlace(const PlayerParams& owner, const Building& planned);
    bool IsBuiltOver(const BaseTerra& map, const Building& ofTheLand); // an old mine does not come back over turrets
    std::optional<Failure> CheckNextForm(const PlayerParams& owner, const Building& building);
    bool TryPay(const PlayerParams& owner, const Building& planned); // false, and nothing taken, when he lacks it

    // Of the pieces of wall that a player names, those that hang on a post; the plates stay as they are.
    std::vector<Ref<Building>> PlanWalls(const BaseBuildings& standing, const std::vector<Ref<Building>>& asked);
}
