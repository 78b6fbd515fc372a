#include "client/ui/windows/SettingsWindow.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(SettingsWindow)

    void SettingsWindow::OpenOrClose()
    {
        if (open_)
            return open_->Close();
        open_ = Clone(Templates::Find<SettingsWindow>("UI/Settings/Window"), {.Parent = &Dock::I->GetObject()});
    }
}
