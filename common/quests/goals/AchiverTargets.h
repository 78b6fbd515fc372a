#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct TerraBoss;
    struct TerraPlayer;

    // A step of the race: whoever comes first gets its bonus.
    struct AchiverTarget
    {
        EAchiverBonus Bonus = EAchiverBonus::None; // once taken, the mark of its group
        EMob Taker = EMob::No;                     // a boss, or Player
        std::string PlayerId;                      // the holding of the player who took it

        FIELDS(Bonus, Taker, PlayerId)
    };

    // The race of players and bosses on one map: seven steps of 14 points in each group.
    struct AchiverTargets
    {
        static constexpr int Step = 14;
        static constexpr int StepsCount = 7;

        std::vector<AchiverTarget> TargetsMain;
        std::vector<AchiverTarget> TargetsSave;
        std::vector<AchiverTarget> TargetsExplore;

        FIELDS(TargetsMain, TargetsSave, TargetsExplore)

        static AchiverTargets Generate();
        static std::vector<AchiverTarget> Generate(EAchiverBonus finish);

        std::vector<AchiverTarget>& GetTargetGroup(EMainTargetGroup group); // another than the three throws
        const std::vector<AchiverTarget>& GetTargetGroup(EMainTargetGroup group) const;
        AchiverTarget* GetTarget(EMainTargetGroup group, int progress); // the one reached last, or none
        static int GetTargetIndex(int progress) { return progress / Step - 1; }
        static bool IsMovedToNextBonus(int newProgress, int added);

        // Count a deed and answer what was won with it.
        EAchiverBonus AddProgress(TerraBoss& tb, EMainTargetGroup group, int add);
        EAchiverBonus AddProgress(TerraPlayer& tp, EMainTarget type, int addMain);
        EAchiverBonus AddProgress(TerraPlayer& tp, EMainTargetGroup group, int add);

        static void Take(AchiverTarget& t, EMainTargetGroup group);
        static EAchiverBonus Take(EMainTargetGroup group);
        static bool IsFinal(EAchiverBonus bonus) { return bonus >= EAchiverBonus::FinishMain; }
    };

    // What levels and leagues bring.
    class AchiverStats
    {
    public:
        static std::vector<ELevelBonus> GetLevelBonuses(int lvl);
        static std::vector<ELevelBonus> GetLeagueBonuses(int lvl);
    };
}
