#pragma once

#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Client
{
    struct InfoImageController;

    // Covers over widgets that can't be used yet. A cover is made when it is first needed and stays below its widget;
    // what is not locked and never was has none. The rules can switch all locks of buttons off.
    struct LockExt
    {
        static Image* ShowLock(Button& button, bool isLocked);
        static Text* ShowLock(Button& button, bool isLocked, const std::string& text);
        static Text* ShowLockLevel(Button& button, int level); // until the current hero has it
        static Text* ShowLock(Toggle& toggle, bool isLocked, const std::string& text);

        static Text* ShowLock(Object& widget, bool isLocked, const std::string& text);
        static Image* ShowLock(Object& widget, bool isLocked);
        static InfoImageController* ShowLock(Object& widget, bool isLocked, float lockProcent); // 0 to 1

        static void ShowLockColor(Image& image, bool isOpen, bool isLocked);
    };
}
