/*
 * Rates a player's fighting and crafting against an average player. The counters give a win rate,
 * GetFactor turns its distance from the average into a factor around 1, and the modifiers of the
 * game are derived from that factor. The two recounts replace the counters with what the latest
 * history shows, and leave at least one loss behind so that the rates are really computed.
 */
#include "common/player/heroes/PlayerSkill.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/MainConstants.h"
#include "common/player/progress/History.h"
#include "common/terra/EMob.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerSkill)

    namespace
    {
        // Bounds how far a weak player can fall: in crafting the factor stops at -0.4 * 1.25 + 1 =
        // 0.5.
        constexpr float LowestDelta = -0.4f;
        constexpr int EnoughPoints = 1000;
        constexpr int CraftsCounted = 20;

        // The average player has the factor 1. Better ones gain `more` and worse ones lose `less` for each unit.
        float GetFactor(float rate, float average, float more, float less)
        {
            // With the crafting slopes 2.5 and 1.25, a rate 0.1 above the average gives 1.25 and
            // one 0.1 below gives 0.875.
            const float delta = std::max(rate - average, LowestDelta);
            return delta * (delta > 0 ? more : less) + 1;
        }

        // The weight of a kill by the group of the victim; groups not named here, the player's own
        // among them, add nothing.
        int GetPoints(EPersonGoup group)
        {
            switch (group)
            {
            case EPersonGoup::Bug:
            case EPersonGoup::Demon: return 1;
            case EPersonGoup::Boss:
            case EPersonGoup::Mahpella: return 10;
            case EPersonGoup::Apostate: return 200;
            case EPersonGoup::CastleBoss: return 1000;
            default: return 0;
            }
        }
    }

    float PlayerSkill::WinRate() const
    {
        // With no death the base rate is returned, which makes WinRateDelta exactly 1.
        if (Deaths < 1)
            return MainConstants::WinRateModBase;
        // A death weighs as much as ten kill points: 90 points and 1 death give 90 / 100 = 0.9.
        return static_cast<float>(Wins) / static_cast<float>(Wins + Deaths * 10);
    }

    float PlayerSkill::WinRateCraft() const
    {
        if (LooseInCraft < 1)
            return MainConstants::WinRateCraftModBase;
        return static_cast<float>(WinsInCraft) / static_cast<float>(WinsInCraft + LooseInCraft);
    }

    float PlayerSkill::WinRateDelta() const
    {
        return GetFactor(WinRate(), MainConstants::WinRateModBase, MainConstants::WinRateModBaseMax,
                         MainConstants::WinRateModBaseMin);
    }

    float PlayerSkill::WinRateDeltaCraft() const
    {
        return GetFactor(WinRateCraft(), MainConstants::WinRateCraftModBase, 2.5f, 1.25f);
    }

    void PlayerSkill::CalcLastCraftSkill(const BaseHistory& history)
    {
        // The recount starts only once a loss has been counted; until then the counters stay as
        // they are.
        if (LooseInCraft == 0)
            return;
        WinsInCraft = 0;
        LooseInCraft = 0;
        // Up to 20 entries are taken from each kind, so at most 40 in all.
        for (const auto kind : {EHistory::CraftPuzzle, EHistory::CraftQuest})
            if (const auto* entries = history.Get(kind))
                for (const auto& entry : CollectionsExtensions::TakeLast(*entries, CraftsCounted))
                {
                    // A negative N counts neither as a win nor as a loss.
                    WinsInCraft += entry.N > 0;
                    LooseInCraft += entry.N == 0;
                }
        // A 0 here would stop later recounts and bring back the base rate. Twenty wins without a
        // loss thus rate 20 / 21.
        LooseInCraft = std::max(LooseInCraft, 1);
    }

    void PlayerSkill::CalcLastCombatSkill(const BaseHistory* history)
    {
        const auto* entries = history ? history->Get(EHistory::MobDie) : nullptr;
        if (!entries)
            return;
        Wins = 0;
        Deaths = 0;
        // Goes from the newest entry back until the points exceed 1000. The entry that crosses the
        // limit still counts whole, and exactly 1000 does not stop the walk.
        for (auto entry = entries->rbegin(); entry != entries->rend() && Wins <= EnoughPoints; ++entry)
        {
            const auto group = EnumsExtensions::GetGroup(static_cast<EMob>(entry->A));
            Wins += GetPoints(group);
            Deaths += group == EPersonGoup::MainPlayer;
        }
        // Keeps WinRate from falling back to the base: 500 points without a death rate 500 / 510.
        Deaths = std::max(Deaths, 1);
        CLog::ActualInfo("CalcLastCombatSkill: " + ToString());
    }

    std::string PlayerSkill::ToString() const
    {
        using StringExtensions::ToStringProc;
        // Kill points are shown in tens, the weight of one death, rounded down: 95 appears as 9.
        return fmt::format("WinRate={0} ({1}/{2}) Base={3} Delta={4} N={5} \n", ToStringProc(WinRate()), Wins / 10,
                           Deaths, ToStringProc(MainConstants::WinRateModBase), ToStringProc(WinRateDelta()),
                           MainConstants::WinRateModN) +
               fmt::format("Atk={0} Def={1} Mobs={2} Boss={3} \n", ToStringProc(ModAtk()), ToStringProc(ModDef()),
                           ToStringProc(ModMobs()), ToStringProc(ModBosses())) +
               fmt::format("CraftWinRate={0} ({1}/{2}) Base={3} Delta={4} \n", ToStringProc(WinRateCraft()),
                           WinsInCraft, LooseInCraft, ToStringProc(MainConstants::WinRateCraftModBase),
                           ToStringProc(WinRateDeltaCraft())) +
               fmt::format("Awake={0} Good={1}% ThreeInLine={2} Abilk={3} ", ToStringProc(ModAwake()), ModGood(),
                           ToStringProc(ModThreeInLine()), ToStringProc(ModAbilk()));
    }
}
