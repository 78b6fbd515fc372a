/*
 * Toggles the settings: an open window is closed, else the world's own settings page if it is
 * showing, and otherwise a new window is cloned under the Dock.
 */
#include "client/ui/windows/SettingsWindow.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(SettingsWindow)

    void SettingsWindow::OpenOrClose()
    {
        if (open_)
            return open_->Close();
        // The land has a page of its own for the same.
        if (UIController::I && UIController::I->PageBelowHints() == ESubScreen::ShopSettings && UIPlayController::I)
            return UIPlayController::I->CloseCurrentUI();
        // Close does not reset open_; the next call relies on the link testing false once the
        // window is destroyed.
        open_ = Clone(Templates::Find<SettingsWindow>("UI/Settings/Window"), {.Parent = &Dock::I->GetObject()});
    }
}
