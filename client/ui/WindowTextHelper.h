#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A button that shows what the present page is for, in place of a window's contents, and takes it away again.
    struct WindowTextHelper : Component
    {
        Link<Text> HelpText;
        Link<Button> HelpButton;
        Link<Object> Fon; // behind the text
        Link<Object> ContentForHide;
        bool IsShow = false;

        FIELDS_AFTER(Component, HelpText, HelpButton, Fon, ContentForHide)
        OPERATIONS(&WindowTextHelper::Hide)

        void ShowHide();
        void Show();
        void Show(bool show);
        void Hide() { Show(false); }

        void OnWake() override;
        void OnDisable() override { Hide(); }

    private:
        RoutineLink turned_; // waits for another page in the same window
    };
}
