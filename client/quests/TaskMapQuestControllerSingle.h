#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ECodex : int;

    struct Daylik;
    struct Dialog;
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
        void ShowDialog(const Ref<Daylik>& daylik);
        void ShowDialog(const Ref<Dialog>& dialog);
        void ShowCodexStart(ECodex codex);
        void ShowOpros();
    };
}
