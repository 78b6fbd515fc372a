#pragma once

#include <span>

#include "common/player/progress/EHelp.h"
#include "common/util/ESettingsTitle.h"

namespace Trelvane::Client
{
    // One switch of the settings: what it is called, what it shows and what it does.
    struct SettingsRow
    {
        ESettingsTitle Section;
        EHelp Help;      // its name and explanation; None for a row with a Key
        const char* Key; // of LocalText
        bool (*IsOn)();
        void (*Set)(bool);

        static std::span<const SettingsRow> All();
    };
}
