/*
 * Answers from one constant table which group a deed counts for, how much progress it brings and
 * how many deeds make one that counts. GetGroup, GetBonus and GetSubProgress look the deed up
 * through Find and differ when it has no row: the first throws unless the deed is None, the second
 * logs and gives 0, the third quietly gives 1. The medal of a deed follows from its group.
 */
#include "common/quests/goals/MainTargetExt.h"

#include <algorithm>
#include <stdexcept>

#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // The group is written out because the number of a deed does not tell it: TBossHunt stands
        // among the Main deeds in the enum but counts for Explore.
        struct Row
        {
            EMainTarget Target;
            EMainTargetGroup Group;
            // Below zero for a lost silver terra: -10 takes back what the matching capture gave.
            int Bonus; // progress for one counted deed
            // Above 1 the deeds are gathered first: with TAdd4Builds three bring nothing and the
            // fourth completes one counted deed.
            int Steps; // deeds that make one
        };

        using T = EMainTarget;
        using G = EMainTargetGroup;

        // clang-format off
        constexpr Row Rows[] = {
            {T::TCaptureTerra,             G::Main,      5, 1},
            {T::TBossHunt,                 G::Explore,   5, 1},
            {T::MainCaptureTerraSilver,    G::Main,     10, 1},
            {T::MainLoseTerraSilver,       G::Main,    -10, 1},
            {T::MainNabeg,                 G::Main,      1, 1},
            {T::MainReverse,               G::Main,      1, 1},
            {T::TAdd4Builds,               G::Save,      1, 4},
            {T::TBuildTemplate,            G::Save,      1, 6},
            {T::SaveCaptureTerraSilver,    G::Save,     10, 1},
            {T::SaveLoseTerraSilver,       G::Save,    -10, 1},
            {T::SaveUpgrade,               G::Save,      1, 3},
            {T::SaveCovcheg,               G::Save,      5, 1},
            {T::TAdd2Loyalists,            G::Explore,   1, 2},
            {T::ExploreCaptureTerraSilver, G::Explore,  10, 1},
            {T::ExploreLoseTerraSilver,    G::Explore, -10, 1},
            {T::ExploreKillCastleBoss,     G::Explore,  10, 1},
            {T::ExploreFindCastleBoss,     G::Explore,   2, 1},
            {T::ExploreStone,              G::Explore,   1, 1},
            {T::ExploreTresure,            G::Explore,   1, 1},
        };
        // clang-format on

        const Row* Find(EMainTarget t)
        {
            // The first match wins, so a second row for the same deed would have no effect.
            const auto found = std::ranges::find(Rows, t, &Row::Target);
            return found == std::end(Rows) ? nullptr : found;
        }
    }

    EMainTargetGroup MainTargetExt::GetGroup(EMainTarget t)
    {
        if (const auto* row = Find(t))
            return row->Group;
        if (t == EMainTarget::None)
            return EMainTargetGroup::None;
        throw std::out_of_range("t: a target without a group: " + NameOf(t));
    }

    int MainTargetExt::GetBonus(EMainTarget t)
    {
        if (const auto* row = Find(t))
            return row->Bonus;
        CLog::Error("GetBonus: " + NameOf(t));
        return 0;
    }

    int MainTargetExt::GetSubProgress(EMainTarget t)
    {
        const auto* row = Find(t);
        return row ? row->Steps : 1;
    }

    EMedal MainTargetExt::GetMedal(EMainTargetGroup e)
    {
        switch (e)
        {
        case EMainTargetGroup::Main: return EMedal::TargetMain;
        case EMainTargetGroup::Save: return EMedal::TargetSave;
        case EMainTargetGroup::Explore: return EMedal::TargetExplore;
        default: return EMedal::None;
        }
    }

    EMedal MainTargetExt::GetMedal(EMainTarget e)
    {
        // None passes through as None, while a deed without a row throws in GetGroup before a
        // medal is chosen.
        return GetMedal(GetGroup(e));
    }
}
