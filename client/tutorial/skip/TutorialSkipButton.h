#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // Opens the question whether to go on with the story's first chapters.
    struct TutorialSkipButton : Component
    {
        Required<Platform::Button> Button;

        FIELDS_AFTER(Component, Button)

        void OnWake() override;
    };
}
