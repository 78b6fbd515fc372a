#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The settings over whatever is shown. Escape opens and closes it, so also where no page of the game leads there.
    struct SettingsWindow : Component
    {
        FIELDS_AFTER(Component)
        OPERATIONS(&SettingsWindow::Close)

        static void OpenOrClose();
        static bool IsOpen() { return open_; }
        void Close() { DestroyObject(); }

    private:
        static inline Link<SettingsWindow> open_;
    };
}
