/*
 * Spreads one deed over all that counts it: switches turn it into a kind of history, a map target,
 * an achievement and a goal with its points. CountDeed is the usual way in and calls the others in
 * a fixed order, while goals, targets, the race and the history can also be counted by themselves.
 * They share the request's player, holding and map, and send the client what has moved as they go.
 * Counting for a goal or target that is not in play stops quietly, so callers need not ask first.
 */
#include "server/maps/Deeds.h"

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/rewards/ELootbox.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/requests/Ratings.h"
#include "server/social/SocialPlace.h"
#include "server/social/SocialTests.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t LongestHistory = 500; // entries of one kind

        // None in either field means that the deed leaves no entry there, or moves no target.
        struct Counted
        {
            EHistory History;
            EMainTarget Target;
        };

        // There is no default, so a deed that is added to EDeed but not here ends in the throw.
        // CountDeed asks this first, before anything has been counted.
        Counted HowCounted(EDeed deed)
        {
            using H = EHistory;
            using T = EMainTarget;
            // clang-format off
            switch (deed)
            {
            case EDeed::Kill:           return {H::MobDie,            T::None};
            case EDeed::BossKill:       return {H::BossDie,           T::TBossHunt};
            case EDeed::Death:          return {H::CharacterDie,      T::None};
            case EDeed::Landing:        return {H::BuildLand,         T::TAdd4Builds};
            // The same history and target as a landing. The two part later: a capsule brings
            // points for GoalCapsule, a plain landing may bring an achievement.
            case EDeed::CapsuleLanding: return {H::BuildLand,         T::TAdd4Builds};
            case EDeed::Upgrade:        return {H::BuildUpgrade,      T::SaveUpgrade};
            case EDeed::Restore:        return {H::None,              T::TBuildTemplate};
            case EDeed::Capture:        return {H::TerraCapture,      T::TCaptureTerra};
            case EDeed::Defence:        return {H::None,              T::MainReverse};
            case EDeed::Explore:        return {H::TerraEnter,        T::None};
            case EDeed::Destroy:        return {H::TerraBlockDestroy, T::None};
            case EDeed::Harvest:        return {H::TriggerTake,       T::None};
            case EDeed::OpenBox:        return {H::OpenBox,           T::ExploreTresure};
            case EDeed::Citizen:        return {H::CitizenAdd,        T::None};
            case EDeed::Loyalist:       return {H::LoyalistAdd,       T::TAdd2Loyalists};
            case EDeed::Storage:        return {H::None,              T::ExploreStone};
            // Looks like Destroy in the report, but brings no achievement.
            case EDeed::DestroyTrigger: return {H::TerraBlockDestroy, T::None};
            // Those from here on have neither history nor target, but they still reach the quests,
            // and some of them a goal or an achievement.
            case EDeed::Repair:
            case EDeed::Day:
            case EDeed::Coin:
            case EDeed::SilverBox:
            case EDeed::MeltBox:
            case EDeed::Mend:
            case EDeed::Effectivity:
            case EDeed::Research:
            case EDeed::AllyLevel:
            case EDeed::DroneLevel:
            case EDeed::Skill:
            case EDeed::Sale:
            case EDeed::Gift:
            case EDeed::TitanPart:
            case EDeed::Operation:      return {H::None,              T::None};
            }
            // clang-format on
            throw std::logic_error("there is no such deed");
        }

        // ---- goals: each counts in a measure of its own, by which its last step takes some hours of play ----

        constexpr int PointsOfAMap = 54; // explored whole
        constexpr int PointsOfLands = 6; // as many as the location allows, beside the first one

        // Rounds up, so that all parts together do not fall short of the points: 6 points in 4
        // parts make (6 + 3) / 4 = 2 each. The divisor is at least 1, for locations where the
        // parts come to 0.
        int ShareOf(int points, int parts)
        {
            return (points + parts - 1) / std::max(parts, 1);
        }

        // The whole map counts, also what was explored before the goal was drawn. Lands fall, so the share of one
        // grows.
        int PointsDueForExploring(Request& request)
        {
            int lands = 0, explored = 0;
            request.ReadTerra().Map.ForAllTerras(
                [&](const TerrainDataDescription& cell)
                {
                    ++lands;
                    explored += HasAll(cell.State, ETerraState::Explored);
                });
            const auto goal = request.ReadHolding().Goals->Get(ETask::GoalExplore);
            // What the whole map is worth now, less what the goal has already. With 5 of 20 lands
            // explored that is 270 / 20, rounded up to 14; a goal that stands at 11 gets 3. The
            // result may be 0 or less, and CountGoal passes over that.
            return ShareOf(PointsOfAMap * explored, lands) - (goal ? goal->Count : 0);
        }

        // With 6 lands allowed there are 3 capsules, of 2 points each.
        int PointsOfACapsule(const Location& location) // one comes with every second land
        {
            return ShareOf(PointsOfLands, location.MaxCapturedTerra / 2);
        }

        // The land he starts with is left out: where 4 are allowed, the other 3 bring 2 points
        // each.
        int PointsOfALand(const Location& location)
        {
            return ShareOf(PointsOfLands, location.MaxCapturedTerra - 1);
        }

        // For a goal that has just been drawn: what stands already cannot be done again.
        int PointsBefore(Request& request, ETask goal)
        {
            const auto& location = request.ReadTerra().GetLocation();
            const auto own = request.ReadParams().GetBuildings();
            switch (goal)
            {
            case ETask::GoalExplore: return PointsDueForExploring(request);
            // One less here too, for the first land: who holds 3, at 2 points each, begins with 4.
            case ETask::GoalCapture: return PointsOfALand(location) * (request.ReadHolding().Counters.TerraCount - 1);
            // Each standing building that IsTactic accepts is taken for one capsule landed before.
            case ETask::GoalCapsule:
                return PointsOfACapsule(location) *
                       static_cast<int>(std::ranges::count_if(own->BuildingsList, &Building::IsTactic));
            // Other goals start from nothing, as their deeds can be done again.
            default: return 0;
            }
        }

        // Left as it is, it stands for no goal: CountGoal returns at once for a count below 1.
        struct GoalPoints
        {
            ETask Goal = ETask::None;
            int Count = 0;
        };

        // Some deeds pay by their count, others a fixed share for each call whatever the count: a
        // capture reported with a count of 2 would bring the points of one land.
        GoalPoints PointsFor(Request& request, EDeed deed, int count)
        {
            const auto& location = request.ReadTerra().GetLocation();
            switch (deed)
            {
            case EDeed::CapsuleLanding: return {ETask::GoalCapsule, PointsOfACapsule(location)};
            case EDeed::Day: return {ETask::GoalSurvive, 6};
            case EDeed::Mend: // the count is the share that was lost
                // The comparison itself is the count, 1 or 0. Were BuildingMinBadHP 0.7, a loss of
                // 35 percent would bring a point and one of 25 none.
                return {ETask::GoalRepair, static_cast<float>(count) / 100 > 1 - MainConstants::BuildingMinBadHP};
            // Reckoned from the map and not from this one cell, so the caller must have marked the
            // cell as explored before. What one call misses, the next makes up for.
            case EDeed::Explore: return {ETask::GoalExplore, PointsDueForExploring(request)};
            case EDeed::Kill: return {ETask::GoalKill, count};
            case EDeed::Capture: return {ETask::GoalCapture, PointsOfALand(location)};
            case EDeed::Operation: return {ETask::GoalOperation, 2};
            case EDeed::BossKill: return {ETask::GoalBoss, count};
            case EDeed::Restore: return {ETask::GoalRestore, 800 * count};
            default: return {};
            }
        }

        std::optional<EAchivement> KillersHonour(EMob killed)
        {
            switch (EnumsExtensions::GetGroup(killed))
            {
            case EPersonGoup::Bug:
            case EPersonGoup::Fly: return EAchivement::DestroyBugs;
            case EPersonGoup::Demon: return EAchivement::DestroyDemons;
            case EPersonGoup::Apostate: return EAchivement::DestroyApostates;
            default: return std::nullopt;
            }
        }

        std::optional<EAchivement> BuildersHonour(EBuilding built)
        {
            const auto* type = BuildingTypeData::Type(built);
            // A building without a type is treated as one of the Objects, which fall to the
            // default and bring no achievement.
            switch (type ? type->Group : EBuildingGroup::Objects)
            {
            case EBuildingGroup::Defence: return EAchivement::BuildDefenses;
            case EBuildingGroup::Upgrades: return EAchivement::BuildEconomic;
            default: return std::nullopt;
            }
        }

        std::optional<EAchivement> FightersHonour(EBattleSkill coin)
        {
            switch (coin)
            {
            case EBattleSkill::Mastery:
            case EBattleSkill::Multykill: return EAchivement::HighestSkillInBattle; // it is open to the strong, too
            case EBattleSkill::Luck: return EAchivement::HighestSuccessInBattle;
            default: return std::nullopt;
            }
        }

        // The achievement that a deed counts for.
        std::optional<EAchivement> HonourOf(EDeed deed, int kind)
        {
            // The kind is a bare number, and the deed decides which enum it is read as. A caller
            // must pass what EDeed names beside the deed, since the casts do not check it.
            switch (deed)
            {
            case EDeed::Kill: return KillersHonour(static_cast<EMob>(kind));
            case EDeed::BossKill: return EAchivement::DestroyBosses;
            case EDeed::Landing: return BuildersHonour(static_cast<EBuilding>(kind));
            case EDeed::Upgrade: return EAchivement::UpgradeBuildings;
            case EDeed::Repair: return EAchivement::FixBuilding;
            case EDeed::Restore: return EAchivement::RestoreObjects;
            case EDeed::Capture: return EAchivement::CaptureTerras;
            case EDeed::Defence: return EAchivement::DiscourageReturn;
            case EDeed::Destroy: return EAchivement::DestroyObjects;
            case EDeed::OpenBox: return EAchivement::OpenBoxes;
            case EDeed::Day: return EAchivement::SurviveDays;
            case EDeed::Coin: return FightersHonour(static_cast<EBattleSkill>(kind));
            case EDeed::TitanPart: return EAchivement::CompleteOrders;
            case EDeed::Operation: return EAchivement::ParticipateEvents;
            default: return std::nullopt;
            }
        }

        // Acts on one bonus of the race and sends just the part that has changed. A bonus that
        // fits none of the branches changes nothing here.
        void GiveRaceBonus(Request& request, EAchiverBonus bonus, EMainTargetGroup group)
        {
            auto& holding = request.Holding();
            if (bonus == EAchiverBonus::Officer)
            {
                ++holding.Counters.Officers;
                request.Send(EventCode::Counters, holding.Counters);
            }
            else if (bonus == EAchiverBonus::PersonQuest)
            {
                holding.AddQuestPersons(1);
                request.Send(EventCode::Dayliks, *holding.Dayliks);
            }
            else if (AchiverTargets::IsFinal(bonus))
            {
                request.Player().Results.AddMedal(MainTargetExt::GetMedal(group));
                request.Send(EventCode::TotalResults, request.ReadPlayer().Results);
                CountDeed(request, request.Me(), EAchivement::Medals);
            }
        }

        // Special land counts for everybody, when it is won as when it is lost. Some locations ask for more captures
        // than one may hold lands: who can take no more goes on by defending them.
        bool IsPlayedFor(Request& request, EMainTarget target)
        {
            const auto& location = request.ReadTerra().GetLocation();
            switch (target)
            {
            case EMainTarget::MainCaptureTerraSilver:
            case EMainTarget::SaveCaptureTerraSilver:
            case EMainTarget::ExploreCaptureTerraSilver: return true;
            case EMainTarget::MainReverse:
                // With 6 lands held where 6 are allowed, a defence counts even if no list names
                // it. With fewer the lists below decide.
                if (request.ReadHolding().Counters.TerraCount >= location.MaxCapturedTerra)
                    return true;
                break;
            default: break;
            }
            const auto has = [target](const auto& list) { return std::ranges::find(list, target) != list.end(); };
            // Either list is enough: the holding's own targets, or those of the location.
            return has(request.ReadHolding().Targets->Targets) || has(location.Targets);
        }

        void AddToRace(Request& request, EMainTargetGroup group, int points)
        {
            auto& race = *request.Cells().Targets;
            // AddProgress hands back one bonus for each call, so whoever has several steps to add
            // must call once for each. Without a bonus nothing is sent from here.
            if (const auto bonus = race.AddProgress(request.Holding(), group, points); bonus != EAchiverBonus::None)
            {
                GiveRaceBonus(request, bonus, group);
                request.Send(EventCode::AchiverTargets, race);
            }
        }

        // Also when the location is won with what has been counted.
        void TellTargets(Request& request)
        {
            auto& targets = *request.Holding().Targets;
            // Once the first call says that the targets are completed, the second is not made and
            // the steps for the finish are skipped.
            const bool isReached =
                !targets.IsTargetCompleted() && targets.IsTargetCompleted(request.ReadTerra().GetLocation());
            if (isReached)
            {
                // At least 1, for a location that is won before any day has been reported.
                targets.FinishDay = std::max(1, request.ReadPlayer().Rating.Days.Value);
                Quests::SendMessenger(request, request.ReadTerra().GetLocation().FinishDialog);
                TellDeed(request, EChatReplica::LocationFinish);
            }
            // Sent each time, since part of a step may have been added even if nothing was
            // completed.
            request.Send(EventCode::Targets, targets);
            if (isReached) // the race is told of it, and a hint waits for that
                request.Send(EventCode::AchiverTargets, *request.Cells().Targets);
        }
    }

    // The caller changes the map and its counters first, because the points for exploring and the
    // limit of lands are read from them here. The count means something else for each deed, and
    // each of the counters below takes it in its own way.
    void CountDeed(Request& request, EDeed deed, int kind, int count)
    {
        const auto counted = HowCounted(deed);
        if (counted.History != EHistory::None)
            for (int i = 0; i < std::min<int>(count, LongestHistory); ++i) // the report counts entries
                AddHistory(request, counted.History, kind);
        Quests::Count(request, deed, kind, count);
        // The count is not passed on, so a call moves the achievement once, however many it stands
        // for.
        if (const auto honour = HonourOf(deed, kind))
            CountDeed(request, request.Me(), *honour);
        const auto points = PointsFor(request, deed, count);
        CountGoal(request, points.Goal, points.Count);
        CountTarget(request, counted.Target, count);
        if (deed == EDeed::Citizen)
            Career::CountSurvivors(request, count);
        // The exception among the holding's counters: kills are added here, so a caller that added
        // them too would count them twice. Killed bosses are not added.
        if (deed == EDeed::Kill)
            request.Holding().Counters.Enemies += count;
        if (deed == EDeed::BossKill)
            TellDeed(request, EChatReplica::KillBoss);
        if (deed == EDeed::Capture)
        {
            // Comes after the goal and the target, so the capture has been counted by the time the
            // flag is paid.
            Career::PayFirstFlag(request);
            TellDeed(request, EChatReplica::CaptureTerra);
        }
        if (deed == EDeed::Kill || deed == EDeed::BossKill)
            CountSocialTest(request, ESocMapBuildingType::Lair, count);
        if (deed == EDeed::Landing || deed == EDeed::CapsuleLanding)
            CountSocialTest(request, ESocMapBuildingType::Mine, count);
    }

    // The achievement counts everywhere. The deed needs a map, because CountDeed reads the land
    // and the holding.
    void CountGift(Request& request)
    {
        constexpr int worth = 500; // of any gift, for the quests

        CountDeed(request, request.Me(), EAchivement::AidToFriend);
        // The worth goes in as the count. That is harmless elsewhere, since a gift has no history,
        // target or goal to be multiplied by 500.
        if (request.Me().Map->Exists()) // he may give from the lobby, too
            CountDeed(request, EDeed::Gift, 0, worth);
    }

    // Can be called for any goal at any time: without points, without a map, in a chapter, or if
    // he does not hold the goal, nothing happens.
    void CountGoal(Request& request, ETask id, int count)
    {
        if (count < 1 || !request.Me().Map->Exists() || request.ReadTerra().IsChapter())
            return;
        const auto& known = request.ReadHolding().Goals->Goals;
        if (std::ranges::none_of(known, [id](const auto& goal) { return goal->Id == id; }))
            return;
        auto& goals = *request.Holding().Goals;
        // A step that is reached goes into the rating and is told by itself; otherwise the client
        // gets the whole list with its new counts.
        if (const auto reached = goals.Complete(id, count))
        {
            request.Player().Rating.Goals.Set(goals.GetFlags());
            Ratings::FindPlaces(request);
            request.Send(EventCode::PlayerRating, request.ReadPlayer().Rating);
            request.Send(EventCode::Goal, *reached);
        }
        else
            request.Send(EventCode::Goals, goals);
    }

    void DrawGoals(Request& request)
    {
        auto& goals = *request.Holding().Goals;
        // The size before the draw marks where the new ones begin: with 2 held, those from index 2
        // on are new.
        const auto held = std::ssize(goals.Goals);
        if (!goals.TryAdd(request.ReadPlayer(), request.ReadHero()))
            return;
        request.Send(EventCode::Goals, goals);
        // Walks over a copy, because CountGoal works on the same list. The goals were sent before
        // this, so the client knows a new one when its first points arrive.
        for (const auto& drawn : std::vector(goals.Goals.begin() + held, goals.Goals.end()))
            CountGoal(request, drawn->Id, PointsBefore(request, drawn->Id));
    }

    // Adds the count to a target's partial progress; only whole steps go on to the history and the
    // race. If AddSubprogress returns 2, there are two entries and two additions to the race; if
    // it returns 0, the client is still told.
    void CountTarget(Request& request, EMainTarget target, int count)
    {
        if (target == EMainTarget::None || !IsPlayedFor(request, target))
            return;
        auto& holding = request.Holding();
        auto& targets = *holding.Targets;
        if (const int whole = targets.AddSubprogress(target, count); whole != 0)
        {
            for (int i = 0; i < whole; ++i) // each by itself: the race pays one prize at a time
            {
                AddHistory(request, EHistory::MainTarget, ToNumber(target));
                AddToRace(request, MainTargetExt::GetGroup(target), MainTargetExt::GetBonus(target));
            }
        }
        TellTargets(request);
    }

    // Goes straight to the race: no history entry, no partial progress, and no question whether he
    // plays for the group. The targets are still looked at, as the points may have completed them.
    void CountRace(Request& request, EMainTargetGroup group, int points)
    {
        AddToRace(request, group, points);
        TellTargets(request);
    }

    // The list of a kind is made with its first entry. A full one loses its oldest entry before
    // the new one is added, so it stays at 500.
    void AddHistory(Request& request, EHistory what, int kind, int count)
    {
        auto& entries = request.Me().History->History[NameOf(what)];
        if (entries.size() >= LongestHistory && what != EHistory::DayReport) // those are the count of days
            entries.erase(entries.begin());
        entries.emplace_back(kind, count);
    }
}
