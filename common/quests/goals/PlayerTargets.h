#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/goods/AnyItem.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"

namespace Trelvane::Common
{
    struct Location;
    struct LocationTask;
    struct Player;
    struct SubLocation;
    struct TerraPlayer;

    // Deeds that do not make a whole counted deed yet.
    struct TargetSubProgress
    {
        EMainTarget Target = EMainTarget::None;
        int Count = 0;

        FIELDS(Target, Count)
    };

    // How far a player is toward the victories of a location map.
    struct PlayerTargets
    {
        static constexpr int MaxProgress = 100;

        int TargetMain = 0; // 0 to 100, as the other two
        int TerraCount = 0; // kept by the server, as MaxTerraCount and ExploreChance
        int MaxTerraCount = 0;
        int TargetSave = 0;
        int TargetExplore = 0;
        int ExploreChance = 0;
        std::vector<EMainTarget> Targets;
        std::vector<TargetSubProgress> Progress;
        int TakedBonuses = 0;          // bonuses of the location task that are paid
        int FinishDay = 0;             // above 0 once the location's target is finished
        bool LocationFinished = false; // obsolete
        ETask LocationTask = ETask::None;

        FIELDS(TargetMain, TerraCount, MaxTerraCount, TargetSave, TargetExplore, ExploreChance, Targets, Progress,
               TakedBonuses, FinishDay, LocationFinished, LocationTask)

        void SetNewTerra();

        Ref<const Common::LocationTask> GetLocationTask() const; // never empty
        int GetProgress(EMainTargetGroup group) const;
        int GetProgress(const Location& location) const;
        int GetTargetCount(const Location& location) const;
        float GetProgressCoef(const Location& location) const;
        bool IsTargetCompleted(const Location& location) const;
        bool IsTargetCompleted() const { return FinishDay > 0; }

        // Three places for each group.
        std::vector<EMainTarget> Get9Targets() const;

        // Bonuses of the location task that can be taken now; the player's record of the location may be missing.
        int GetTargetBonusesOpenCount(const Location& location, const SubLocation* oldResult) const;
        int GetTargetBonusesOpenCount(const Player& player) const;

        // Pays what has become due, each bonus once.
        std::vector<AnyItem> TakeBonuses(Player& player, const TerraPlayer& tp);

        int AddProgress(EMainTargetGroup group, int add); // the new progress
        int AddSubprogress(EMainTarget target, int add);  // whole counted deeds
        int GetSubprogress(EMainTarget target) const;
    };
}
