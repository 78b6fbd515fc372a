#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct DialogCommand;
}

namespace Trelvane::Client
{
    // The window in which dialogs run.
    struct TaskMapQuestControllerSingle : Platform::Component
    {
        static inline Platform::Link<TaskMapQuestControllerSingle> I;

        FIELDS_AFTER(Component)

        static bool IsDialogShown() { return I && I->IsActive(); }
        void ShowDialog(const Common::DialogCommand& dialog);
    };
}
