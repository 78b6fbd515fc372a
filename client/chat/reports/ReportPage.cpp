#include "client/chat/reports/ReportPage.h"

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
            default: return {};
            }
        }
    }

    void ReportPage::UpdateItems()
    {
        ItemHeight = 120;
        ReportLootInstanser.ShowAll(ReportsOf(Type), *ReportPrefab, ItemRoot->GetObject(),
                                    [](const Ref<IEntity>& entry, Report& row) { row.Show(entry); });
    }
}
