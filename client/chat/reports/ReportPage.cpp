/*
 * Fills a page of the chat with the saved reports of one kind. Type picks the list, the pool makes
 * the rows from ReportPrefab, and Report::Show gives each row its title and tap.
 */
#include "client/chat/reports/ReportPage.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/ReportsSaver.h"

namespace Trelvane::Client
{
    RECORDS(ReportPage)

    namespace
    {
        ReportsSaver::List ReportsOf(EChatContent kind)
        {
            switch (kind)
            {
            case EChatContent::OffReversReports: return ReportsSaver::GetReports(ReportsSaver::Revers);
            case EChatContent::DaysReports: return ReportsSaver::GetReports(ReportsSaver::Days);
            case EChatContent::Market: return ReportsSaver::GetReports(ReportsSaver::Lots);
            // Other kinds of page get an empty list here, so a new kind of report needs its own
            // case.
            default: return {};
            }
        }
    }

    void ReportPage::UpdateItems()
    {
        ItemHeight = 120;
        auto reports = ReportsOf(Type);
        // Only this method's own list is turned round.
        std::ranges::reverse(reports); // the latest first
        ReportLootInstanser.ShowAll(reports, *ReportPrefab, ItemRoot->GetObject(),
                                    [](const Ref<IEntity>& entry, Report& row) { row.Show(entry); });
    }
}
