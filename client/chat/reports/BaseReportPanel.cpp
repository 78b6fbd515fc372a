/*
 * Opens and closes the full view of a report over the chat. The derived Show methods write their
 * texts first and then call the base Show, which decides whether the tap opens the panel or closes
 * it. The last entry stays in shown_ for that decision, and ChatController and ReprtsPanelMain are
 * looked up among the objects above the panel.
 */
#include "client/chat/reports/BaseReportPanel.h"

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/reports/ReprtsPanelMain.h"
#include "client/core/player/ReportsSaver.h"
#include "client/ui/LocalText.h"
#include "common/player/IEntity.h"

namespace Trelvane::Client
{
    RECORDS(BaseReportPanel, ReportsInfoItem, ReportDays, ReportRevers)

    void BaseReportPanel::Show(const Ref<IEntity>& item)
    {
        // Entries are compared by pointer, not by content. Hide leaves shown_ as it is, so without
        // the test for being active a closed report could not be opened again by its own row.
        if (GetObject().IsActiveSelf() && shown_ == item)
            return Hide();
        shown_ = item;
        auto& panel = *GetComponentAbove<ChatController>();
        panel.HideBack(true);
        if (!panel.IsBackOpened())
            panel.ShowChatPanel();
        GetComponentAbove<ReprtsPanelMain>()->HideOthers(*this);
        SetActive(true);
    }

    void BaseReportPanel::Hide()
    {
        SetActive(false);
        auto& panel = *GetComponentAbove<ChatController>();
        if (panel.SettingsToggle->IsOn()) // they are in its place already
            return;
        if (ChatMenuController::Exists() && ChatMenuController::I()->State != ChatMenuController::EState::None)
            panel.HideBack(false); // the hero who was there before
        else
            panel.CloseChatPanel();
    }

    void ReportDays::Show(const Ref<IEntity>& item)
    {
        // An entry of another kind leaves the old title in place and still goes on to the base.
        if (const auto day = std::dynamic_pointer_cast<DayReportData>(item))
            Title->Content = LocalText::Get("ChatReportDay", day->Day);
        BaseReportPanel::Show(item);
    }

    void ReportRevers::Show(const Ref<IEntity>& item)
    {
        if (const auto attack = std::dynamic_pointer_cast<ReverseReportData>(item))
        {
            Title->Content = LocalText::Get("ChatReportAttack", attack->DataTime);
            // An attack without words of its own gets the general text, so the field doesn't keep
            // those of the attack shown before.
            Words->Content = attack->Info.empty() ? LocalText::Get("ChatReportAttackWords") : attack->Info;
        }
        BaseReportPanel::Show(item);
    }
}
