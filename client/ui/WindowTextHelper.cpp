/*
 * Swaps a window's contents for a help text and back at the press of one button. The text belongs
 * to the page open at that moment, so a watch runs beside it and hides it when the page changes.
 */
#include "client/ui/WindowTextHelper.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(WindowTextHelper)

    void WindowTextHelper::OnWake()
    {
        HelpButton->OnClick.Clear();
        HelpButton->OnClick.Add(this, &WindowTextHelper::ShowHide);
    }

    void WindowTextHelper::ShowHide()
    {
        if (IsShow)
            Show(false);
        else
            Show();
    }

    void WindowTextHelper::Show()
    {
        const auto page = UIController::I->PageBelowHints();
        HelpText->Content = TextLocalExt::LoadInfo(page).Description;
        Show(true);
        // An older watch still compares with its own page and would hide the new text.
        turned_.Stop();
        turned_ = When([page] { return UIController::I->PageBelowHints() != page; }, [this] { Hide(); }, 0.1F);
        GameEvents::OnShowInfo(NameOf(page));
    }

    void WindowTextHelper::Show(bool show)
    {
        // Contents and text take opposite states, so one replaces the other.
        IsShow = show;
        Client::Show(HelpText, show);
        Client::Show(ContentForHide, !show);
        Client::Show(Fon, show);
    }
}
