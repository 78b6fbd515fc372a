/*
 * Keeps the present player's report lists in memory and writes them to storage after each
 * addition. The other methods reach the lists through Reports(), which reads them at first use and
 * again when the save folder is another one. Day reports and attack reports are turned into
 * records first and then take the common way through AddReport.
 */
#include "client/core/player/ReportsSaver.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/FolderSave.h"
#include "client/ui/LocalText.h"
#include "common/player/Times.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/texts/TextResource.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    RECORDS(DayReportData, ReverseReportData)

    using StoredList = ListContainer<Ref<IEntity>>;

    namespace
    {
        // The report's own text counts the buildings that fell, which only the server knows.
        std::string InfoOf(const OfflineAttakReport& attack)
        {
            if (attack.Result != EReverseAttackResult::Damage && attack.Result != EReverseAttackResult::Capture)
                return "";
            const float lost = std::min(attack.Damage, 1.0F); // two strokes may add up to more
            // A damage of 0.25 is told as 25; 1.3 is cut to 1 before and told as 100.
            const auto info = LocalText::Get("ChatReportAttackInfo", attack.Power, ToIntHalfAway(lost * 100));
            return attack.Result == EReverseAttackResult::Damage
                       ? info
                       : info + "\n\n" + TextResource::СтабилизаторРазрушенЗемляУтрачена;
        }
    }

    void ReportsSaver::LoadReports()
    {
        // Remembered for the comparison in Reports(), which would otherwise load again at every
        // call.
        folder_ = FolderSave::BasePath();
        // A list that cannot be loaded becomes an empty one, so the three keys are present
        // afterwards and at() finds them.
        for (const auto* key : {Lots, Days, Revers})
            reports_[key] = Saver::I->Load<StoredList>(key).value_or(StoredList{}).List;
    }

    OrderedMap<std::string, ReportsSaver::List>& ReportsSaver::Reports()
    {
        if (reports_.empty() || folder_ != FolderSave::BasePath())
            LoadReports();
        return reports_;
    }

    const ReportsSaver::List& ReportsSaver::GetReports(const std::string& key)
    {
        // Gives the live list: a later addition or load changes it.
        return Reports().at(key);
    }

    void ReportsSaver::AddReport(const Ref<IEntity>& report, const std::string& key)
    {
        Reports().at(key).push_back(report);
        Save();
    }

    void ReportsSaver::AddDayReport(const DayReport& report)
    {
        auto data = MakeRef<DayReportData>();
        data->Day = std::to_string(report.Day);
        AddReport(data, Days);
    }

    // The same attacks come again and again, with every change of the player's land.
    void ReportsSaver::AddReversReport(const PlayerReverseAttacks& attacks)
    {
        const auto& last = attacks.LastOfflineAttak;
        if (!last || !last->Attack)
            return;
        const auto time = Times::GlobalSecondToDateTime(last->Attack->Time).ToLocal().Split();
        auto data = MakeRef<ReverseReportData>();
        data->_id = std::to_string(last->Attack->Time); // its written time follows the machine's clock
        data->DataTime =
            fmt::format("{:02}.{:02}.{:04} {:02}:{:02}", time.Day, time.Month, time.Year, time.Hour, time.Minute);
        data->Info = InfoOf(*last);
        const auto& kept = Reports().at(Revers);
        const auto* newest = kept.empty() ? nullptr : dynamic_cast<const ReverseReportData*>(kept.back().get());
        // Only the newest entry is compared. One without an id is matched by its written time,
        // which is exact to the minute.
        const bool isKept = newest && (newest->_id.empty() ? newest->DataTime == data->DataTime // an older one
                                                           : newest->_id == data->_id);
        if (!isKept)
            AddReport(data, Revers);
    }

    void ReportsSaver::Save()
    {
        // Going through Reports() reads the lists anew if the folder has changed, so those of the
        // former folder are not written.
        for (const auto& [key, list] : Reports())
            Saver::I->Save(key, StoredList(list));
    }
}
