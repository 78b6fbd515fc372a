/*
 * Answers questions about a single location and builds the catalogue of them. BuildLocations joins
 * three tables, Plays, Rewards and Enemies, by location id into one row each, then hangs the
 * location tasks on the rows. LocationTypeData::Locations keeps the result from its first call on,
 * and Type looks up a row in it, with Uncknown as the answer for an id that has none. The rows are
 * handed out as const, as their users share them.
 */
#include "common/terra/Location.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/terra/LocationTable.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    // Makes a pool in which each kind stands once, twice if it has more than a tenth of the total
    // count, and three times if it has more than a quarter. Counts of 15, 4 and 1 make a total of
    // 20: 15 goes in three times, 4 twice (40 > 20, but 16 is not), and 1 once. Exactly a tenth or
    // a quarter doesn't reach the next step, and a kind with count 0 still gets its one place.
    std::vector<EBonus> Location::PrisesBonuses() const
    {
        int total = 0;
        for (const auto& prise : Prises)
            total += prise.N;
        std::vector<EBonus> pool;
        for (const auto& prise : Prises)
            pool.insert(pool.end(), 1 + (prise.N * 10 > total) + (prise.N * 4 > total), prise.Id);
        return pool;
    }

    EMainTargetGroup Location::GetTargetGroup() const
    {
        // The check for an empty list guards front(): the rows from S5PishevoeYadro to S5Boss have
        // no targets and so count as Main.
        return Targets.empty() ? EMainTargetGroup::Main : MainTargetExt::GetGroup(Targets.front());
    }

    int Location::GetTargetCount(const LocationTask* task) const
    {
        constexpr int max = 100;
        // No task counts as level 0. The sum is cut at 100, so a task can't raise the 100 of Base,
        // and the 90 of L5Yadro can grow by 10 at most.
        return std::min(max, TargetCount + MainConstants::LocationTaskTargetBonus * (task ? task->Level : 0));
    }

    // Chapters are not maps in this sense, though they are played on cells too: Pvp and T0Start
    // give false.
    bool Location::IsMap() const
    {
        return Group == ELocationGroup::Map || Group == ELocationGroup::PlayersBase ||
               Group == ELocationGroup::BossesBase;
    }

    std::vector<EMob> Location::GetAllBosses() const
    {
        // PitBoss counts only when Bosses is empty. L5Kovcheg2 gives its BugBossSpider this way,
        // while L5More, which has both, gives BossCyborg alone. With neither the list is empty, as
        // for L5KovchegPlayers.
        return Bosses.empty() && PitBoss != EMob::No ? std::vector{PitBoss} : Bosses;
    }

    std::string Location::GetAllBossesString() const
    {
        std::vector<std::string> names;
        for (const auto boss : GetAllBosses())
            names.push_back(TextLocalExt::Name(boss));
        return StringExtensions::ToStringJoin(names, ", ");
    }

    int Location::GetImmortalTime() const
    {
        return Group == ELocationGroup::PlayersBase ? Times::StartImmortalTime : Times::NormalImmortalTime;
    }

    std::string Location::ToString() const
    {
        return fmt::format("{0} {1} (Targets {2}, Rewards {3}/{4})", NameOf(Group), NameOf(Id), Targets.size(),
                           NameOf(RewardCP), NameOf(RewardDays));
    }

    namespace
    {
        using namespace LocationTable;
        using Rows = OrderedMap<ELocation, Ref<Location>>;

        // The three Enter functions are told apart by the type of the table row, and each fills
        // its own share of the Location. Tunnels, Obryvs and League have no column in the tables
        // and keep the defaults of Location. A new column needs a line here, or its value never
        // reaches the row.
        void Enter(const Play& from, Location& row)
        {
            row.Id = from.Id;
            row.Parent = from.Parent;
            row.Group = from.Group;
            row.Time = from.Time;
            row.Width = from.Width;
            row.Height = from.Height;
            row.NeedLevel = from.NeedLevel;
            row.Force = from.Force;
            row.TutorialStep = from.TutorialStep;
            row.Path = from.Path;
            row.StartMaps = from.StartMaps;
        }

        void Enter(const Reward& from, Location& row)
        {
            row.TargetCount = from.TargetCount;
            row.TargetDays = from.TargetDays;
            row.RewardCP = from.RewardCP;
            row.RewardDays = from.RewardDays;
            row.Element = from.Element;
            row.CaptureBonus = from.CaptureBonus;
            row.Bonus = from.Bonus;
            row.MaxCapturedTerra = from.MaxCapturedTerra;
            // Prizes stand in the table as one packed entry and become a list of kinds with counts
            // here, once, when the catalogue is built.
            row.Prises = Util::ParseCounts<EBonus>(from.Prises);
            row.Targets = from.Targets;
        }

        void Enter(const Enemy& from, Location& row)
        {
            row.ReverseInterval = from.ReverseInterval;
            // Off joins several switches in one number, and each line tests one of them. T0Start
            // has RS, Da, SQ, Re and Ev, so NoReverseAttacks and NoSimulyants stay false there.
            row.NoReverseStart = from.Off & RS;
            row.NoReverseAttacks = from.Off & RA;
            row.NoSimulyants = from.Off & Si;
            row.NoDayliks = from.Off & Da;
            row.NoSessionQuests = from.Off & SQ;
            row.NoReports = from.Off & Re;
            row.NoEvents = from.Off & Ev;
            row.DopAllies = from.DopAllies;
            row.DopBuilds = from.DopBuilds;
            row.MaxBossForce = from.MaxBossForce;
            row.Flock = from.Flock;
            row.BossCount = from.BossCount;
            row.BugBossChance = from.BugBossChance;
            row.Mahpella = from.Mahpella;
            row.PitBoss = from.PitBoss;
            row.FinishDialog = from.FinishDialog;
            row.Bosses = from.Bosses;
            row.Silvers = from.Silvers;
            row.NoTriggers = from.NoTriggers;
            row.AllowFractions = from.AllowFractions;
        }

        // Plays must come first, because it alone creates rows; the other two tables look theirs
        // up with at and so need the id to be in Plays already. An id missing from Rewards or
        // Enemies keeps the defaults of Location for that share.
        OrderedMap<ELocation, Ref<const Location>> BuildLocations()
        {
            Rows rows;
            for (const auto& play : Plays)
                Enter(play, *(rows[play.Id] = MakeRef<Location>()));
            for (const auto& reward : Rewards)
                Enter(reward, *rows.at(reward.Id));
            for (const auto& enemy : Enemies)
                Enter(enemy, *rows.at(enemy.Id));
            // A task for a location without a row is passed over. The tasks of one location keep
            // the order in which they are listed.
            for (const auto& task : LocationTasksData::LocationTasks())
                if (const auto* row = rows.TryGet(task->Location))
                    (*row)->LocationTasks.push_back(task);

            OrderedMap<ELocation, Ref<const Location>> all;
            for (const auto& [id, row] : rows)
                all[id] = row;
            return all;
        }
    }

    const OrderedMap<ELocation, Ref<const Location>>& LocationTypeData::Locations()
    {
        // Built on the first call and kept until the program ends; C++ lets only one thread build
        // it while others wait. The tables are filled at program start, so the first call must not
        // come from the initialiser of a global in another source file, where they could still be
        // empty and the empty catalogue would stay.
        static const auto locations = BuildLocations();
        return locations;
    }

    Ref<const Location> LocationTypeData::Type(ELocation id)
    {
        const auto& row = CollectionsExtensions::TryGetValueOrDefaultLog(Locations(), id);
        // Callers get a usable row for a wrong id as well, so they can't tell by a null that it
        // was wrong; the Id of the answer, None, shows it.
        return row ? row : Uncknown();
    }

    // Stands in for a location without a row: a map where ten cells are to be captured. It is a
    // new object at each call, so two answers for the same wrong id are not the same pointer.
    Ref<const Location> LocationTypeData::Uncknown()
    {
        auto row = MakeRef<Location>();
        row->Group = ELocationGroup::Map;
        row->Targets = {EMainTarget::TCaptureTerra};
        row->TargetCount = 10;
        return row;
    }
}
