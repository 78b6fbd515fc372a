#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EHelp : int;
}

namespace Trelvane::Client
{
    // What the contextual help lays over the screen: a ring, a bubble or a gesture.
    struct HelpOverlay : Component
    {
        EHelp Help{}; // its topic, if it has one

        virtual void PutOff() = 0;                        // its topic comes again later, from the beginning
        virtual bool IsBlocking() const { return false; } // takes the taps on all else
    };
}
