#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A place for a flag. It shrinks while the time in which the terra can be taken runs out.
    struct GostFlagCaptureController final : Component
    {
        float StartTime = 0;

        FIELDS_AFTER(Component)

        void OnStart() override;
        void OnFrame() override;
    };
}
