#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The button of the options that invites a friend or leads to the community.
    struct SocialButtonController : Platform::Component
    {
        enum class State
        {
            None,
            Referall,
            Community
        };

        FIELDS_AFTER(Component)

        void SetState(bool set, State state); // nothing unless set
    };
}
