#pragma once

#include "base/Event.h"
#include "base/Ref.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct IEntity;
}

namespace Trelvane::Client
{
    // The whole of a report, over the wide part of the chat panel. The same tap that shows it takes it away.
    struct BaseReportPanel : Component
    {
        FIELDS_AFTER(Component)
        OPERATIONS(&BaseReportPanel::Hide)

        virtual void Show(const Ref<IEntity>& item);
        void Hide();

    private:
        Ref<IEntity> shown_;
    };

    // A value with its name.
    struct ReportsInfoItem : Component
    {
        Link<Text> Title;
        Required<Text> Info;
        Link<Platform::Image> Image;

        FIELDS_AFTER(Component, Title, Info, Image)
    };

    // A day of play.
    struct ReportDays : BaseReportPanel
    {
        Required<Text> Title;

        FIELDS_AFTER(BaseReportPanel, Title)

        void Show(const Ref<IEntity>& item) override;
    };

    // An attack on the player's land while he was away.
    struct ReportRevers : BaseReportPanel
    {
        Required<Text> Title, Words;

        FIELDS_AFTER(BaseReportPanel, Title, Words)

        void Show(const Ref<IEntity>& item) override;
    };
}
