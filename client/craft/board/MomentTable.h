#pragma once

#include "client/craft/rules/BoardShow.h"
#include "client/craft/session/UILinks.h"

namespace Trelvane::Client
{
    // How a moment of the board looks and sounds.
    struct MomentLook
    {
        EMoment Moment;
        const char* Sheet; // under Craft/Animations; none for a sound alone
        Required<Object> UILinks::* Layer;
        float Speed;
        float Lift;
        const char* Sound; // may be none

        static const MomentLook* Of(EMoment moment); // nullptr for those that are no animation
    };
}
