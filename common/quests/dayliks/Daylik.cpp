/*
 * Does the arithmetic of a single quest: its number, time limit, progress, experience and the
 * handing over of what was collected, plus the small records around it. Progress runs through
 * Type(), which looks up the DaylikType for the quest's Id once and caches it; that type counts
 * what the player has, and the methods here compare the count with each subtask's target.
 * TryTakeObjects asks CanComplete first and then calls TakeObjects for each subtask.
 */
#include "common/quests/dayliks/Daylik.h"

#include <algorithm>
#include <numeric>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/heroes/Respec.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikDialog.h"
#include "common/quests/dayliks/DaylikStata.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/MapPos.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Daylik, DaylikTask, DaylikAction, DaylikAddCountRequest, DaylikHistory, DaylikStata)

    namespace
    {
        // Shared by all quests of the process. The constructor increments before use, so the first
        // number is 1 and 0 marks a quest that was default-constructed.
        int lastNumber = 0;
    }

    Daylik::Daylik(ETask id, EDuration duration) : Id(id), N(++lastNumber), Duration(duration)
    {
        // GetMaxTime reads Duration and Id, so both must be set before this runs.
        End = Times::After(GetMaxTime());
    }

    void Daylik::ReserveNumber(int n)
    {
        // Never moves the counter back: after stored numbers 12, 40 and 7 it stands at 40, and the
        // next quest gets 41.
        lastNumber = std::max(lastNumber, n);
    }

    bool Daylik::IsMainOrTask() const
    {
        return Duration == EDuration::Main || Duration == EDuration::Mission || Duration == EDuration::Task;
    }

    const DaylikType& Daylik::Type() const
    {
        // The cache does not follow Id: after a change of Id it has to be cleared with
        // ClearTypeCache or replaced with SetType.
        if (!type_)
            type_ = DaylikTypeData::Type(Id);
        return *type_;
    }

    std::string Daylik::GetTaskName() const
    {
        return Type().GetTaskName(FirstTask());
    }

    int Daylik::GetMaxTime() const
    {
        switch (Duration)
        {
        case EDuration::Main: return Id == ETask::Titan ? Times::DaylikMainTitanSeconds : Times::DaylikMainSeconds;
        case EDuration::Mission:
        case EDuration::Task: return Times::DaylikQuestSeconds;
        case EDuration::Short: return Times::ShortDaylikSeconds;
        default: return Times::DaylikLongSeconds;
        }
    }

    float Daylik::TimeProcent() const
    {
        return static_cast<float>(Times::GlobalSecondsFromNow(End)) / static_cast<float>(GetMaxTime());
    }

    bool Daylik::CanComplete(const PlayerParams& pp) const
    {
        // A surplus gives a negative need and passes too: a target of 5 with 7 in hand needs -2.
        // Without subtasks the answer is true.
        return std::ranges::all_of(Tasks, [&](const auto& task) { return GetCompleteNeed(task, pp) <= 0; });
    }

    int Daylik::GetCompleteNeed(const DaylikTask& task, const PlayerParams& pp) const
    {
        return task.Count - Type().GetCurrentCount(pp, task);
    }

    float Daylik::GetCompleteCoef(const PlayerParams& pp) const
    {
        int done = 0, all = 0;
        for (const auto& task : Tasks)
        {
            // Capping each subtask keeps a surplus in one from hiding a lack in another: targets 5
            // and 3 with counts 8 and 1 give (5 + 1) / 8 = 0.75.
            done += std::min(task.Count, Type().GetCurrentCount(pp, task)); // more than asked counts as nothing
            all += task.Count;
        }
        return all == 0 ? 1 : static_cast<float>(done) / static_cast<float>(all);
    }

    int Daylik::GetBaseCount(const TerraPlayer& tp) const
    {
        return IsShort() ? Type().GetBaseCountShort(*this, tp) : Type().GetBaseCountLong(*this, tp);
    }

    int Daylik::GetXP(const Character& character, const TerraPlayer& tp) const
    {
        if (IsMainOrTask())
            return Respec::GetLevelWorth(character) / 50 + 20;
        const int force = tp.Counters.TerraForce;
        // With a force of 4, a long quest gives 28 and the remaining kinds 14.
        return Duration == EDuration::Long ? 20 + 2 * force : 10 + force;
    }

    bool Daylik::TryTakeObjects(PlayerParams& pp) const
    {
        // Checks all subtasks before the first is taken, so a shortage in the second cannot cost
        // the player the first.
        if (!CanComplete(pp))
            return false;
        for (const auto& task : Tasks)
            TakeObjects(pp, task);
        return true;
    }

    void Daylik::TakeObjects(PlayerParams& pp, const DaylikTask& task) const
    {
        // Id decides how task.Type is read: as a mob, a currency or a collection. Kinds not listed
        // here hand nothing over.
        switch (Id)
        {
        case ETask::Ally:
            if (const auto ally = pp.TerraPlayer->Allies.GetAlly(static_cast<EMob>(task.Type)))
                ally->Remove(task.Count);
            break;
        case ETask::Dron:
        case ETask::Currency:
        case ETask::T10Gold:
            pp.Player->AddMoney(static_cast<ECurrency>(task.Type), -task.Count, ECurrencySource::Daylik);
            break;
        case ETask::Collection:
        case ETask::T10HelpToCitizen:
            pp.Player->Collections.AddCollection(static_cast<ECollection>(task.Type), -task.Count, false);
            break;
        default: break;
        }
    }

    std::string Daylik::ToString() const
    {
        std::vector<std::string> tasks;
        for (const auto& task : Tasks)
            tasks.push_back(task.ToString());
        return fmt::format("Daylik-{0} {1} {2} {3} {4} [{5}]", N, NameOf(Id), NameOf(Duration), NameOf(State),
                           NameOf(Giver), fmt::join(tasks, ", "));
    }

    // ---- its small records ----

    MapPos DaylikTask::GetMapPos() const
    {
        // Holds for kinds whose Type is a cell's id, as FindFartherTerra stores it.
        return MapPos::GetPosFromId(Type);
    }

    std::string DaylikTask::ToString() const
    {
        return fmt::format("Task {0}: {1}/{2}", Type, Current, Count);
    }

    std::string DaylikAction::ToString() const
    {
        return fmt::format("{0} {1}", NameOf(Action), Daylik ? Daylik->ToString() : "");
    }

    DaylikHistory::DaylikHistory(const Daylik& d) : Id(d.Id), Time(static_cast<float>(Times::Now)) {}

    void DaylikStata::AddToRecords()
    {
        // The day must be compared before it is reset: Day 7 with Max 5 leaves Max 7 and Day 0.
        Max = std::max(Max, Day);
        Day = 0;
    }

    DaylikDialog::DaylikDialog(const std::string& text) : Replika(text), End(text) {}

    // The columns are kind, fraction, subtype, running line and closing line. With fewer than five
    // cells, at() throws; N is not read from the table and stays 0.
    DaylikDialog::DaylikDialog(const std::vector<std::string>& cells)
        : Id(MathExtensions::TryParseToEnum<ETask>(cells.at(0))),
          Fraction(MathExtensions::TryParseToEnum<EMob>(cells.at(1))),
          Subtype(MathExtensions::TryParseToInt(cells.at(2), 0)),
          Replika(cells.at(3)),
          End(cells.at(4))
    {
    }

    std::string DaylikDialog::ToString() const
    {
        return fmt::format("{0}, {1}, {2}, {3}, {4}, {5}", NameOf(Id), NameOf(Fraction), Subtype, Replika, End, N);
    }
}
