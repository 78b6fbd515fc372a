/*
 * Drives a boss who raises one of three progress lines towards his next event. The constructor
 * draws a target, then a step length and the bribe he takes. The progress inside the current
 * AchiverTargets::Step, with TimeToAction and CurTimeToAction, gives the time to the next event,
 * and the time until he can be bribed follows from that. A bribe puts the progress back to the
 * start of its Step and draws a new bribe.
 */
#include "common/terra/TerraBoss.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/Times.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // One switch serves both reading and writing of progress. A group without a field, such as
        // None, gives null, which callers must check before they use it.
        int TerraBoss::* LineOf(EMainTargetGroup group)
        {
            switch (group)
            {
            case EMainTargetGroup::Main: return &TerraBoss::TargetMain;
            case EMainTargetGroup::Save: return &TerraBoss::TargetSave;
            case EMainTargetGroup::Explore: return &TerraBoss::TargetExplore;
            default: return nullptr;
            }
        }
    }

    TerraBoss::TerraBoss(EMob id, const MapPos& terra) : Id(id), Terra(terra)
    {
        UpdateTarget();
        SetTimeToAction();
    }

    const TerraBossType* TerraBoss::Type() const
    {
        return TerraBossTypeData::GetBossType(Id);
    }

    // Draws anew on each call, so read Target for the present choice. Without a type the answer is
    // Main.
    EMainTargetGroup TerraBoss::GetTarget() const
    {
        const auto* type = Type();
        return type ? MathExtensions::RandomS(type->Targets) : EMainTargetGroup::Main;
    }

    int TerraBoss::GetProgress(EMainTargetGroup specialisation) const
    {
        const auto line = LineOf(specialisation);
        return line ? this->*line : 0;
    }

    int TerraBoss::AddProgress(EMainTargetGroup specialisation, int add)
    {
        const auto line = LineOf(specialisation);
        if (!line)
        {
            CLog::Error(fmt::format("{0} Specialisation = {1}", NameOf(Id), NameOf(specialisation)));
            return 0;
        }
        // Stores and returns the new total after clamping, not the amount added.
        return this->*line = MathExtensions::Clamp(this->*line + add, 0, MainConstants::MainTargetMax);
    }

    void TerraBoss::SetTimeToAction()
    {
        constexpr int base = 360, spread = 120;
        TimeToAction = base + Times::BossAdd1ProgressSeconds * std::max(Force, 1) + Util::Rand(spread);
        SetPodkupCollection();
    }

    int TerraBoss::GetTimeToNextEvent() const
    {
        // At a multiple of Step a whole Step is left. Were Step 10, progress 30 would leave 10
        // steps and 37 would leave 3.
        const int steps = AchiverTargets::Step - GetProgress(Target) % AchiverTargets::Step;
        return CurTimeToAction + steps * TimeToAction;
    }

    void TerraBoss::SetPodkupCollection()
    {
        Podkup = static_cast<ECollection>(
            Util::Rand(ToNumber(ECollection::T2Altheorum), ToNumber(ECollection::T2Spice) + 1));
    }

    int TerraBoss::GetTimeToPodkup() const
    {
        // Zero or less means that the time for a bribe has already come.
        return GetTimeToNextEvent() - Times::BossPodkupTime;
    }

    int TerraBoss::GetPodkupCost() const
    {
        // Force 3 gives 4.5, which is rounded up to 5.
        return ToIntUp(static_cast<float>(Force) * 1.5F);
    }

    void TerraBoss::DoPodkup()
    {
        // Lands one past a multiple of Step. Were Step 10, progress 37 would get 1 - 7 = -6 and
        // become 31.
        AddProgress(Target, 1 - GetProgress(Target) % AchiverTargets::Step);
        SetPodkupCollection();
    }

    int TerraBoss::GetForce(const Player& player) const
    {
        // The division drops the half, so skill level 9 counts as 4.
        return std::max(Force, player.Skill ? player.Skill->Level / 2 : 0);
    }

    EBossPlan TerraBoss::GetPlan(int terraForce) const
    {
        // Equal force still means AddForce.
        return terraForce < Force ? EBossPlan::Event : EBossPlan::AddForce;
    }

    std::string TerraBoss::ToString() const
    {
        return fmt::format("{0} (lvl{1} {2}|{3}|{4})", NameOf(Id), Force, TargetMain, TargetSave, TargetExplore);
    }
}
