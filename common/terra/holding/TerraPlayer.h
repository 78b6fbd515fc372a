/*
 * Declares the state of one player on one map, put together from parts held by value, such as
 * counters, slots, drones and allies, and parts behind Ref, whose types need only a forward
 * declaration here. Slots, lines and limits are derived data, so a change of capsules reaches them
 * only through Init. The research blocks live inside Allies, Drons and Researches and are reached
 * by kind.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Result.h"
#include "common/player/IEntity.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/PlayerAllies.h"
#include "common/terra/holding/PlayerCounters.h"
#include "common/terra/holding/PlayerDrons.h"
#include "common/terra/holding/PlayerResearches.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/terra/holding/PlayerSlots.h"
#include "common/terra/positions/TerraPos.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    // The underlying type lets the enum be declared here and passed by value without its header.
    enum class EBonus : int;
    enum class EWinResult : int;
    struct ArtBonuses;
    struct Building;
    struct Location;
    struct Player;
    struct PlayerDayliks;
    struct PlayerGoals;
    struct PlayerProgressTree;
    struct PlayerSocialism;
    struct PlayerTargets;
    struct QuestPersonTargets;
    struct ReportStats;
    struct TerraForce;

    // What one player has on one location map. Its id is the player's.
    struct TerraPlayer : IEntity
    {
        std::string TerraId; // of the map
        TerraPos StartPosition;
        PlayerCounters Counters;
        Ref<PlayerTargets> Targets;
        Ref<PlayerGoals> Goals;
        PlayerSlots Slots;
        PlayerDrons Drons;
        PlayerAllies Allies;
        PlayerResearches Researches;
        Ref<PlayerDayliks> Dayliks;
        Ref<PlayerProgressTree> ProgressTree;
        PlayerReverseAttacks Reverse;
        Ref<PlayerSocialism> Social;
        // The type is written with its namespace because the member has the same name and hides
        // it.
        Ref<Common::ArtBonuses> ArtBonuses;
        Ref<ReportStats> Records; // none until there is something to report
        EMob Hero = EMob::No;
        bool Changed = false; // not stored

        FIELDS_AFTER(IEntity, TerraId, StartPosition, Counters, Targets, Goals, Slots, Drons, Allies, Researches,
                     Dayliks, ProgressTree, Reverse, Social, ArtBonuses, Records, Hero, Changed)

        // Everything fresh and present.
        TerraPlayer();

        // The player joins a map.
        TerraPlayer(Player& player, const TerraPos& startPos, const std::string& terraId);

        // Takes over a received copy. That of another player is a caller's mistake and throws.
        void CopyFrom(const TerraPlayer& received);

        // Slots, lines and limits follow from the player's capsules.
        void Init(const std::vector<Ref<Building>>& buildings, const Player& player);
        // Init passes the capsules it has already filtered by owner; any other caller has to do
        // the same.
        void UpdateResourceLimits(const std::vector<Ref<Building>>& capsules, const Player& player);

        const TerraForce& GetTerraForce() const;
        int GetFreeAllyBattlePlaces(const Player& player, const Location& location) const;

        // Throws for None.
        ResearchBlock& GetBlock(EResearchBlock type);
        // Casting const away lets both versions share one lookup; the lookup itself changes
        // nothing, and the result is const again.
        const ResearchBlock& GetBlock(EResearchBlock type) const
        {
            return const_cast<TerraPlayer*>(this)->GetBlock(type);
        }
        // Empty when the block was stored.
        [[nodiscard]] std::optional<Failure> SetBlock(const ResearchBlock& block);

        // ---- prices in gold ----

        int GetCurrencyCost(ECurrency currency) const;
        // 0 for a building without a type, as with the upgrade cost below.
        int GetBuildingCost(EBuilding building) const;
        int GetBuildingUpCost(EBuilding building) const;
        int GetAllyCost(EMob ally) const;

        QuestPersonTargets* AddQuestPersons(int add);
        void CaptureTerra(TerrainDataDescription& terra, Player& player);

        std::vector<Count<EWinResult>> GetResults(bool mission) const;
        // No value for a bonus other than the three daylik ones.
        std::optional<Count<EWinResult>> GetResults(EBonus bonus) const;

    private:
        // Null for None, which GetBlock turns into an exception and SetBlock into a Failure.
        ResearchBlock* FindBlock(EResearchBlock type);
        // Takes the player as non-const because a beginner's character is given armour here.
        void SetNewTerra(const TerraPos& startPos, const std::string& terraId, Player& player);
    };
}
