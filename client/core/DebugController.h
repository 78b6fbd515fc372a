#pragma once

#include "common/protocol/DebugData.h"

namespace Trelvane::Client
{
    struct DebugController
    {
        static DebugController& I();

        void Show(const Common::DebugData& data);
    };
}
