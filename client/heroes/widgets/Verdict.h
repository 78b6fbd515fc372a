/*
 * Picks colours by what they say about a number. They are looked up in the current theme on each
 * call, not stored.
 */
#pragma once

#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    // The colours in which the hero's screens judge a number.
    struct Verdict
    {
        static Color Better() { return Theme::Current().ColorOf("Ours"); }
        static Color Worse() { return Theme::Current().ColorOf("Worse"); }
        static Color Risky() { return Theme::Current().ColorOf("Main"); }
        static Color Plain() { return Theme::Current().ColorOf("Text"); }
        static Color Quiet() { return Theme::Current().ColorOf("Quiet"); }

        // No change is Quiet here, not Plain.
        static Color Of(float change) { return change > 0 ? Better() : change < 0 ? Worse() : Quiet(); }
    };
}
