/*
 * Turns a report entry into a row and ties the row's tap to the panel that shows the entry in
 * full. The dynamic type of the entry decides both the title and the panel, so a new kind of
 * report needs a branch in TitleOf and in PanelOf. The panels are cloned at the first Show and
 * then shared by the rows through the static reprtsPanel.
 */
#include "client/chat/reports/Report.h"

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/chat/reports/ReprtsPanelMain.h"
#include "client/core/player/ReportsSaver.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/shop/Lot.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    RECORDS(Report, Report::ReportData, ReprtsPanelMain)

    void ReprtsPanelMain::HideOthers(const BaseReportPanel& shown)
    {
        // The others are only switched off. Their Hide would also close the chat panel or bring
        // back the former chat, just while a new report is opening.
        for (const auto& panel : {Auction, Days, Revers})
            if (panel.Get() != &shown)
                panel->SetActive(false);
    }

    void ReprtsPanelMain::Hide()
    {
        // Here the panel's own Hide is wanted, since it also puts the chat back to what it was.
        for (const auto& panel : {Auction, Days, Revers})
            if (panel->GetObject().IsActiveSelf())
                panel->Hide();
    }

    std::string Report::TitleOf(const IEntity& entry)
    {
        if (const auto* lot = dynamic_cast<const Lot*>(&entry))
        {
            const auto* piece = dynamic_cast<const BaseEquipment*>(lot->Entity.get());
            // Equipment goes by its name from the texts, another thing in the lot by its own Name,
            // and a lot with nothing in it by the name of the lot.
            return piece ? TextLocalExt::LoadInfoX(*piece).Name : lot->Entity ? lot->Entity->Name : lot->Name;
        }
        if (const auto* day = dynamic_cast<const DayReportData*>(&entry))
            return LocalText::Get("ChatReportDay", day->Day);
        const auto* attack = dynamic_cast<const ReverseReportData*>(&entry);
        return attack ? LocalText::Get("ChatReportAttack", attack->DataTime) : entry.Name;
    }

    BaseReportPanel* Report::PanelOf(const IEntity& entry)
    {
        if (dynamic_cast<const Lot*>(&entry))
            return reprtsPanel->Auction;
        if (dynamic_cast<const DayReportData*>(&entry))
            return reprtsPanel->Days;
        // An entry of no known kind still gets a title, but its tap does nothing.
        return dynamic_cast<const ReverseReportData*>(&entry) ? reprtsPanel->Revers.Get() : nullptr;
    }

    void Report::Show(const Ref<IEntity>& entry)
    {
        auto& panel = *GetComponentAbove<ChatController>();
        if (!reprtsPanel)
            reprtsPanel = Clone(Prefab, {.Parent = &panel.BackImage->GetObject()});
        data.DataText.at(0)->Content = TitleOf(*entry);
        auto* view = PanelOf(*entry);
        // The handler shares ownership of the entry, so the entry lives as long as the row can be
        // tapped. The panel is held by a Link and tested at the tap.
        SceneComponentsExt::SetOnClick(*GetComponent<Button>(),
                                       [view = Link(view), entry]
                                       {
                                           if (view)
                                               view->Show(entry);
                                       });
    }
}
