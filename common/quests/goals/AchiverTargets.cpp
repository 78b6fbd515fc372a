/*
 * Runs a race for bonuses on three tracks, Main, Save and Explore, in which bosses and players
 * compete for the same targets. Generate lays out the tracks. AddProgress raises the boss's or
 * player's own counter and, when that crosses a step, looks up the target there: the first to
 * arrive wins its bonus, later ones get Second. AchiverStats is separate and lists the kinds of
 * bonus for a level or league.
 */
#include "common/quests/goals/AchiverTargets.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "base/Records.h"
#include "common/quests/goals/Achivement.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(AchiverTargets, AchiverTarget, Achivement)

    std::vector<AchiverTarget> AchiverTargets::Generate(EAchiverBonus finish)
    {
        // All steps start as Officer, and the last one is then overwritten with the track's
        // finishing bonus.
        std::vector<AchiverTarget> targets(StepsCount, {.Bonus = EAchiverBonus::Officer});
        targets.back().Bonus = finish;
        return targets;
    }

    AchiverTargets AchiverTargets::Generate()
    {
        AchiverTargets race{Generate(EAchiverBonus::FinishMain), Generate(EAchiverBonus::FinishSave),
                            Generate(EAchiverBonus::FinishExplore)};
        // At each step but the last, one track drawn at random offers PersonQuest while the other
        // two keep Officer. The last step is spared so that the finishing bonuses stay.
        for (size_t i = 0; i + 1 < StepsCount; ++i)
            race.GetTargetGroup(static_cast<EMainTargetGroup>(Util::Rand(3) + 1))[i].Bonus = EAchiverBonus::PersonQuest;
        return race;
    }

    const std::vector<AchiverTarget>& AchiverTargets::GetTargetGroup(EMainTargetGroup group) const
    {
        switch (group)
        {
        case EMainTargetGroup::Main: return TargetsMain;
        case EMainTargetGroup::Save: return TargetsSave;
        case EMainTargetGroup::Explore: return TargetsExplore;
        // Callers that may hold None must test for it first, as both forms of AddProgress do.
        default: throw std::out_of_range("group: there is no race for " + NameOf(group));
        }
    }

    std::vector<AchiverTarget>& AchiverTargets::GetTargetGroup(EMainTargetGroup group)
    {
        // std::as_const selects the const overload; without it this method would call itself
        // without end. Casting const away is allowed because this object is not const here.
        return const_cast<std::vector<AchiverTarget>&>(std::as_const(*this).GetTargetGroup(group));
    }

    AchiverTarget* AchiverTargets::GetTarget(EMainTargetGroup group, int progress)
    {
        // Below the first step there is no target. Beyond the last one the index stays at the end
        // of the track, so further steps lead to the final target again.
        return progress < Step
                   ? nullptr
                   : &GetTargetGroup(group).at(static_cast<size_t>(std::min(GetTargetIndex(progress), StepsCount - 1)));
    }

    bool AchiverTargets::IsMovedToNextBonus(int newProgress, int added)
    {
        // Compares whole steps before and after. If Step were 100, going from 95 to 105 gives 0 <
        // 1, so true; going from 202 to 205 gives 2 < 2, so false. Crossing several steps at once
        // still counts as one move.
        return (newProgress - added) / Step < newProgress / Step;
    }

    namespace
    {
        EAchiverBonus Win(AchiverTarget& target, EMainTargetGroup group, EMob taker, const std::string& playerId)
        {
            if (target.Taker != EMob::No)
                return EAchiverBonus::Second;
            target.Taker = taker;
            target.PlayerId = playerId;
            // The bonus must be saved before Take, which may overwrite it in the target.
            const auto won = target.Bonus;
            AchiverTargets::Take(target, group);
            return won;
        }
    }

    EAchiverBonus AchiverTargets::AddProgress(TerraBoss& tb, EMainTargetGroup group, int add)
    {
        // The counter is raised before the checks, so progress is kept even when no step is
        // crossed.
        const int progress = tb.AddProgress(group, add);
        if (group == EMainTargetGroup::None || !IsMovedToNextBonus(progress, add))
            return EAchiverBonus::None;
        // Happens at each crossing, even if the target there is already taken.
        tb.SetTimeToAction();
        auto* target = GetTarget(group, progress);
        return target ? Win(*target, group, tb.Id, "") : EAchiverBonus::None;
    }

    EAchiverBonus AchiverTargets::AddProgress(TerraPlayer& tp, EMainTarget type, int addMain)
    {
        // The amount is weighted by the kind of target: 2 units of a kind whose bonus is 5 add 10.
        return AddProgress(tp, MainTargetExt::GetGroup(type), addMain * MainTargetExt::GetBonus(type));
    }

    EAchiverBonus AchiverTargets::AddProgress(TerraPlayer& tp, EMainTargetGroup group, int add)
    {
        const int progress = tp.Targets->AddProgress(group, add);
        if (group == EMainTargetGroup::None || !IsMovedToNextBonus(progress, add))
            return EAchiverBonus::None;
        auto* target = GetTarget(group, progress);
        // All players share the taker EMob::Player, so the _id is stored to tell them apart; a
        // boss is known by its Id and leaves that text empty.
        return target ? Win(*target, group, EMob::Player, tp._id) : EAchiverBonus::None;
    }

    void AchiverTargets::Take(AchiverTarget& t, EMainTargetGroup group)
    {
        // A taken target then shows its track's own mark in place of the bonus won, but a final
        // bonus stays visible.
        if (!IsFinal(t.Bonus))
            t.Bonus = Take(group);
    }

    EAchiverBonus AchiverTargets::Take(EMainTargetGroup group)
    {
        switch (group)
        {
        case EMainTargetGroup::Main: return EAchiverBonus::Main;
        case EMainTargetGroup::Save: return EAchiverBonus::Save;
        case EMainTargetGroup::Explore: return EAchiverBonus::Explore;
        default: return EAchiverBonus::None;
        }
    }

    std::vector<ELevelBonus> AchiverStats::GetLevelBonuses(int lvl)
    {
        using enum ELevelBonus;
        std::vector<ELevelBonus> bonuses;
        // Level 4 gives Ability, Ally, Element, Skill, Craft and Attack; level 6 the same without
        // Ability; level 5 only Craft and Attack.
        if (lvl % 4 == 0)
            bonuses.push_back(Ability);
        if (lvl % 2 == 0)
            bonuses.insert(bonuses.end(), {Ally, Element, Skill});
        bonuses.insert(bonuses.end(), {Craft, Attack});
        return bonuses;
    }

    // The league is not looked at: each one gets the same list.
    std::vector<ELevelBonus> AchiverStats::GetLeagueBonuses(int)
    {
        using enum ELevelBonus;
        return {Class, Building, Terra, QuestPerson, Boss, Points};
    }
}
