#pragma once

#include "client/chat/reports/BaseReportPanel.h"

namespace Trelvane::Client
{
    // The panels of all kinds of reports. One of them is seen at a time.
    struct ReprtsPanelMain : Component
    {
        Required<BaseReportPanel> Auction, Days, Revers;

        FIELDS_AFTER(Component, Auction, Days, Revers)

        bool IsOpen() const { return Auction->IsActive() || Days->IsActive() || Revers->IsActive(); }
        void HideOthers(const BaseReportPanel& shown);
        void Hide(); // the one that is seen
    };
}
