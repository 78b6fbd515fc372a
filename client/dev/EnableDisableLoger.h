#pragma once

#include "client/toolkit/Log.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Tells the log when its object comes and goes.
    struct EnableDisableLoger : Component
    {
        FIELDS_AFTER(Component)

        void OnEnable() override { Log::Error("Enable " + Name()); }
        void OnDisable() override { Log::Error("Disable " + Name()); }
        void OnDestroy() override { Log::Error("Destroy " + Name()); }
    };
}
