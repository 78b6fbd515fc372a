#pragma once

#include "client/chat/pages/Page.h"
#include "client/chat/reports/Report.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Client
{
    // A page of reports that this device has kept.
    struct ReportPage : Page
    {
        Required<Report> ReportPrefab;

        FIELDS_AFTER(Page, ReportPrefab)

        PoolInstancer<Ref<IEntity>, Report> ReportLootInstanser;

        void UpdateItems() override;
    };
}
