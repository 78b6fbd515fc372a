#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The prizes of craft quests on the closed shield.
    struct ShieldProgressController : Platform::Component
    {
        Platform::Link<Platform::Object> MainWindow;
        bool IsPrizeAwaits = false; // a side is complete and its prize has not been taken

        FIELDS_AFTER(Component, MainWindow)

        void ShowHide(bool show, float speed); // in seconds
    };
}
