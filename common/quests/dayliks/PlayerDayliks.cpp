/*
 * Keeps a player's open quests, the persons and fractions that give them, and the tally of
 * finished ones. Quests are told apart by their number N, while Id is only their kind, so several
 * open quests may share an Id. There are two ways to alter the list: Change applies an action that
 * carries the quest's new state, whereas Complete and DaylikTimeout also settle the trust of the
 * fraction that gave the quest. Complete further feeds the history and counters, and the history
 * in turn decides the stage that GetStadiya reports.
 */
#include "common/quests/dayliks/PlayerDayliks.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/MapPos.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerDayliks)

    using CollectionsExtensions::Find;

    // ---- those who give quests ----

    void PlayerDayliks::GenerateFractions()
    {
        // Starts over with a single person, so whoever was in QuestPersons before is dropped along
        // with the old fractions.
        QuestPersons = {{.Id = EMob::GeneralArgus}};
        FractionTypes.clear();
        Fractions.clear();
        for (const auto id : {EMob::FractionLegat, EMob::FractionRefugee, EMob::FractionContrabandist})
        {
            FractionTypes.push_back(QuestPersonsList::GenerateFraction(id));
            // Built from the type just added, so each fraction and its type share an Id; later
            // lookups go by that Id and not by position.
            Fractions.push_back(MakeRef<QuestPerson>(FractionTypes.back()));
        }
    }

    void PlayerDayliks::LoadFractions()
    {
        // Types already present are kept, as generating again would replace the player's fractions
        // and lose their trust.
        if (FractionTypes.empty())
            GenerateFractions();
        for (const auto& type : FractionTypes)
            QuestPersonsList::Register(type);

        // The register holds the fractions of one player; on a server each keeps to his own.
        for (const auto& fraction : Fractions)
            fraction->SetPersonType(GetFractionType(fraction->Id));
        // Change and Remove find a quest by its number, so the numbers of loaded quests are
        // reserved before new ones are given out.
        for (const auto& d : Dayliks)
            Daylik::ReserveNumber(d->N);
    }

    Ref<QuestPerson> PlayerDayliks::GetFraction(EMob id) const
    {
        return Find(Fractions, [&](const auto& fraction) { return fraction->Id == id; });
    }

    Ref<QuestPersonType> PlayerDayliks::GetFractionType(EMob id) const
    {
        return Find(FractionTypes, [&](const auto& type) { return type->Id == id; });
    }

    // The pointer leads into QuestPersons itself, so don't keep it across a call that adds or
    // removes persons. It is null when the id is not there.
    QuestPersonTargets* PlayerDayliks::GetQuestPerson(EMob id)
    {
        const auto found = std::ranges::find(QuestPersons, id, &QuestPersonTargets::Id);
        return found == QuestPersons.end() ? nullptr : &*found;
    }

    // Prefers a newcomer: a random person below the given level who is not yet in QuestPersons.
    // When there is none, a random person among those who need to be on the map gets one more
    // quest. Returns null if that group is empty too.
    QuestPersonTargets* PlayerDayliks::AddQuestPersons(int lvl, int add)
    {
        std::vector<EMob> candidates;
        for (const auto& type : MobTypeList::Get().QuestPersons)
            if (type->Level < lvl && !GetQuestPerson(type->Id))
                candidates.push_back(type->Id);
        if (!candidates.empty())
            return &QuestPersons.emplace_back(
                QuestPersonTargets{.Id = MathExtensions::RandomS(candidates), .Quests = add});

        // Pointers are collected only here, after the branch that grows QuestPersons has returned,
        // so none of them can be left dangling by the growth.
        std::vector<QuestPersonTargets*> shown;
        for (auto& person : QuestPersons)
            if (person.NeedOnMap())
                shown.push_back(&person);
        if (shown.empty())
            return nullptr;
        auto* person = MathExtensions::RandomS(shown);
        ++person->Quests;
        return person;
    }

    // In force: who falls comes back, and his quests stay.
    void PlayerDayliks::OnQuestPersonRemove(EMob killed)
    {
        std::erase_if(QuestPersons, [&](const auto& person) { return person.Id == killed; });
        std::erase_if(Dayliks, [&](const auto& d) { return d->Giver == killed; });
    }

    void PlayerDayliks::SessionQuestTimerReset(const Daylik& d)
    {
        // A giver who is not among QuestPersons, such as a fraction, has no timer here and is
        // passed over.
        if (auto* person = GetQuestPerson(d.Giver))
            person->NextQuest = Times::After(person->GetInterval());
    }

    // ---- the open quests ----

    Ref<Daylik> PlayerDayliks::GetDaylik(int daylikId) const
    {
        return Find(Dayliks, [&](const auto& d) { return d->N == daylikId; });
    }

    // Several open quests can share this id; the first in the list is returned. Use the number to
    // reach a particular one.
    Ref<Daylik> PlayerDayliks::GetDaylik(ETask id) const
    {
        return Find(Dayliks, [&](const auto& d) { return d->Id == id; });
    }

    Ref<Daylik> PlayerDayliks::GetDaylik(EMob giver) const
    {
        return Find(Dayliks, [&](const auto& d) { return d->Giver == giver; });
    }

    Ref<Daylik> PlayerDayliks::GetDaylik(const Daylik& daylik) const
    {
        return GetDaylik(daylik.N);
    }

    Ref<Daylik> PlayerDayliks::GetDaylikLog(int daylikId) const
    {
        auto found = GetDaylik(daylikId);
        // The message lists the kinds of all open quests, to show what the player had when the
        // number was missing.
        if (!found)
            CLog::Error(fmt::format("Daylik not found: {0} in ({1})", daylikId, GetListString()));
        return found;
    }

    Ref<Daylik> PlayerDayliks::GetMain() const
    {
        return Find(Dayliks, [](const auto& d) { return d->IsMain(); });
    }

    bool PlayerDayliks::HasDaylik(ETask type, EDuration duration) const
    {
        // Both must match: a short Ally quest does not satisfy a question about a long one.
        return std::ranges::any_of(Dayliks, [&](const auto& d) { return d->Id == type && d->Duration == duration; });
    }

    Ref<Daylik> PlayerDayliks::GetNearest(const PlayerParams& pp) const
    {
        Ref<Daylik> nearest;
        for (const auto& d : Dayliks)
        {
            const int priority = d->Type().ShowPriority;
            // A smaller ShowPriority wins. Because an equal one is skipped, the earlier quest in
            // the list keeps its place in a tie.
            if (priority > PriorityShowLimit || (nearest && priority >= nearest->Type().ShowPriority))
                continue;
            // Quests that are done or could be handed in now are left out, so the result still
            // asks something of the player. It is empty if no quest qualifies.
            if (d->State != EDaylikState::Completed && !d->CanComplete(pp))
                nearest = d;
        }
        return nearest;
    }

    bool PlayerDayliks::CanCaptureTerra(const TerrainDataDescription& t) const
    {
        const int id = t.GetPosition().GetIntIdFromPos();
        // Refuses a terra whose position number is the type of some open quest's first task. Tasks
        // must be checked for emptiness before FirstTask is asked for.
        return t.IsCanCapture() && std::ranges::none_of(Dayliks, [&](const auto& d)
                                                        { return !d->Tasks.empty() && d->FirstTask().Type == id; });
    }

    // ---- how far the player is ----

    int PlayerDayliks::CompletedDayliksInSessionTime() const
    {
        const auto since = static_cast<float>(Times::Now - SessionTime);
        // Complete trims the history to DayliksHistory entries, so a count above that size cannot
        // come from it.
        return static_cast<int>(std::ranges::count_if(CompletedDayliks, [&](const auto& h) { return h.Time > since; }));
    }

    EDaylikStadiya PlayerDayliks::GetStadiya(const PlayerParams& param) const
    {
        const int completed = CompletedDayliksInSessionTime();
        // A player with few recent quests stays at the first stage, whether or not he has allies
        // or drons.
        if (completed <= Stadiya1)
            return EDaylikStadiya::I;
        // The Ally and Dron stages come before the count is graded and last until the player has
        // one or holds a long quest for it. Ally is asked first, so a player lacking both gets
        // Ally.
        if (param.TerraPlayer->Allies.CountAll() == 0 && !HasDaylik(ETask::Ally, EDuration::Long))
            return EDaylikStadiya::Ally;
        const auto& money = param.Player->Currencies;
        if (money.DronRed + money.DronBlue + money.DronYellow < 1 && !HasDaylik(ETask::Dron, EDuration::Long))
            return EDaylikStadiya::Dron;
        // The highest threshold is tested first, since a count above Stadiya3 may be above
        // Stadiya2 as well. A count equal to a threshold stays in the lower stage.
        return completed > Stadiya3   ? EDaylikStadiya::III
               : completed > Stadiya2 ? EDaylikStadiya::II
                                      : EDaylikStadiya::I;
    }

    std::string PlayerDayliks::GetStadiyaString(const PlayerParams& param) const
    {
        const auto shorts = std::ranges::count(Dayliks, EDuration::Short, [](const auto& d) { return d->Duration; });
        const auto longs = std::ranges::count(Dayliks, EDuration::Long, [](const auto& d) { return d->Duration; });
        // The third number is what remains after short and long quests, thus story quests and any
        // other duration. ssize keeps the subtraction signed, like the counts.
        return fmt::format("Дейлики {0}: Короткие={1}, Долгие={2}, Иные={3}, Конченые за 3ч={4}",
                           NameOf(GetStadiya(param)), shorts, longs, std::ssize(Dayliks) - shorts - longs,
                           CompletedDayliksInSessionTime());
    }

    std::string PlayerDayliks::GetListString() const
    {
        std::vector<std::string> kinds;
        for (const auto& d : Dayliks)
            kinds.push_back(NameOf(d->Id));
        return fmt::format("{0}", fmt::join(kinds, ", "));
    }

    std::string PlayerDayliks::ToString() const
    {
        std::vector<std::string> fractions, quests;
        for (const auto& fraction : Fractions)
            fractions.push_back(fmt::format("{0}-{1}", NameOf(fraction->Id), fraction->TrustToPlayer));
        for (const auto& d : Dayliks)
            quests.push_back(fmt::format("{0}-{1}", NameOf(d->Id), NameOf(d->Duration)));
        return fmt::format("Fractions={0}, Daliks: {1}", fmt::join(fractions, ", "), fmt::join(quests, ", "));
    }

    // ---- changes ----

    void PlayerDayliks::Change(const DaylikAction& da)
    {
        if (!da.Daylik)
            return CLog::Error("Change Daylik == null: " + da.ToString());
        const auto found = std::ranges::find(Dayliks, da.Daylik->N, [](const auto& d) { return d->N; });
        const bool isKnown = found != Dayliks.end();

        switch (da.Action)
        {
        case EDaylikAction::None: return;
        case EDaylikAction::Add: // a repeated event brings the quest as it is now
            if (isKnown)
                *found = da.Daylik;
            else
                Dayliks.push_back(da.Daylik);
            return;
        case EDaylikAction::Complete:
            if (!isKnown)
                return CLog::Error("No old task for comlete: " + da.ToString());
            // The duration is read from the list's own quest and before erase, which makes the
            // iterator invalid.
            if ((*found)->Duration == EDuration::Short || (*found)->Duration == EDuration::Long)
                ++SpeedUps;
            Dayliks.erase(found);
            return;
        case EDaylikAction::Timeout:
            if (isKnown)
                Dayliks.erase(found);
            return;
        case EDaylikAction::Take:
        case EDaylikAction::ChangeTask:
        case EDaylikAction::AddDifficult:
            if (isKnown)
                *found = da.Daylik;
            else
            {
                CLog::Error(fmt::format("Daylik {0} not found: {1}", NameOf(da.Action), da.ToString()));
                // The action carries the whole quest, so adding it brings the list up to date
                // despite the missed step.
                Dayliks.push_back(da.Daylik);
            }
            return;
        }
        // Reached only by a value outside the cases above, since each of them returns.
        throw std::runtime_error("DaylikAction filed: " + da.ToString());
    }

    void PlayerDayliks::Add(Ref<Daylik> d)
    {
        if (d)
            Dayliks.push_back(std::move(d));
        else
            CLog::Error("Try add null daylik");
    }

    void PlayerDayliks::Remove(const Daylik& d)
    {
        // The number is copied into the lambda because d may be the very quest being erased, and
        // its last reference could go during the loop.
        std::erase_if(Dayliks, [n = d.N](const auto& open) { return open->N == n; });
    }

    void PlayerDayliks::Complete(const Ref<Daylik>& d)
    {
        const auto completed = d; // the caller may have passed the list's own reference
        // Trust grows only if the giver is one of the player's fractions; quests from other
        // persons leave it as it is.
        if (const auto fraction = GetFraction(completed->Giver); fraction && completed->IsNeedSimulyant())
            fraction->TrustToPlayer += completed->RewardsRelation();
        Remove(*completed);

        CompletedDayliks.emplace_back(*completed);
        // New entries go to the end, so keeping the last ones drops the oldest.
        CompletedDayliks = CollectionsExtensions::TakeLast(CompletedDayliks, DayliksHistory);

        // Story quests have a counter of their own and earn no speed-up; the others earn one, up
        // to MaxSpeedUps.
        if (completed->IsMainOrTask())
            ++CompletedQuests;
        else
        {
            ++Completed;
            SpeedUps = std::min(SpeedUps + 1, MaxSpeedUps);
        }

        // Finds the statistics of this kind or adds an empty entry, so the first completion yields
        // 1 for both Day and Sum.
        auto& stata = CollectionsExtensions::GetAdd(
            Stata, [&](const auto& s) { return s.Id == completed->Id; }, [&] { return DaylikStata{completed->Id}; });
        ++stata.Day;
        ++stata.Sum;
    }

    // In force: the server spares what is done and the story.
    int PlayerDayliks::DaylikTimeout()
    {
        // Overdue quests are copied out first, because each timeout erases from Dayliks and would
        // upset a loop over it. A quest whose End equals the present moment is already overdue.
        std::vector<Ref<Daylik>> overdue;
        std::ranges::copy_if(Dayliks, std::back_inserter(overdue), [](const auto& d) { return d->End <= Times::Now; });
        for (const auto& d : overdue)
            DaylikTimeout(d);
        return static_cast<int>(overdue.size());
    }

    void PlayerDayliks::DaylikTimeout(const Ref<Daylik>& d)
    {
        // Holds the quest alive through Remove, even if d refers to an element of the list.
        const auto failed = d;
        // Failure takes RewardsRelation from the fraction's trust; a main quest, or one without
        // rewards, costs nothing.
        if (failed->RewardsCount() > 0 && !failed->IsMain())
            if (const auto fraction = GetFraction(failed->Giver))
                fraction->TrustToPlayer -= failed->RewardsRelation();
        Remove(*failed);
    }

    // Takes the amount asked by a completed quest off the progress of other open quests of the
    // same kind, so that progress is not used twice. Returns how many times a task was lowered,
    // not how many quests. The completed quest must have at least one task.
    int PlayerDayliks::DecreaseOtherDaylikResults(const Daylik& completed)
    {
        if (completed.FirstTask().Current == 0)
            return 0;
        int changed = 0;
        for (const auto& other : Dayliks)
        {
            if (other->Id != completed.Id || other->IsEqual(completed))
                continue;
            for (const auto& done : completed.Tasks)
                for (auto& task : other->Tasks)
                    if (task.Type == done.Type && task.Current > 0)
                    {
                        // With a finished count of 5, progress of 7 falls to 2 and progress of 3
                        // stops at 0.
                        task.Current = std::max(0, task.Current - done.Count);
                        ++changed;
                    }
        }
        return changed;
    }

    void PlayerDayliks::AddToRecords()
    {
        for (auto& stata : Stata)
            stata.AddToRecords();
    }
}
