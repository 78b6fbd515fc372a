#pragma once

#include "client/toolkit/looks/SimpleAnimator.h"

namespace Trelvane::Client
{
    // A large button that builds itself up when it comes.
    struct AnimatedButtonControler : Platform::Component
    {
        Platform::Link<SimpleAnimator> BackAnimator, FrameAnimator, PlusAnimator, RotatedPlusAnimator;

        FIELDS_AFTER(Component, BackAnimator, FrameAnimator, PlusAnimator, RotatedPlusAnimator)

        void ResetState(); // nothing of it is there yet
        void Show();
    };
}
