#pragma once

#include "base/Event.h"

namespace Trelvane::Client
{
    // Tells whoever shows a selection that it has ended.
    struct EventsManager
    {
        static inline Event<> OnClicked;

        static void Reset() { OnClicked(); }
    };
}
