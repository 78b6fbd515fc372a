#pragma once

#include "base/Ref.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct IEntity;
}

namespace Trelvane::Client
{
    struct BaseReportPanel;
    struct ReprtsPanelMain;

    // A report as a row; a tap shows all of it.
    struct Report : Component
    {
        struct ReportData
        {
            Link<Image> DataImage;
            std::vector<Link<Text>> DataText;

            FIELDS(DataImage, DataText)
        };

        ReportData data;
        Required<ReprtsPanelMain> Prefab;

        FIELDS_AFTER(Component, data, Prefab)

        static inline Link<ReprtsPanelMain> reprtsPanel; // one for all rows

        void Show(const Ref<IEntity>& entry);
        static std::string TitleOf(const IEntity& entry); // of a lot: the piece, as the player knows it

    private:
        static BaseReportPanel* PanelOf(const IEntity& entry);
    };
}
