#include "platform/world/Quality.h"

#include <algorithm>

namespace Trelvane::Platform
{
    Quality& Quality::Current()
    {
        static Quality current;
        return current;
    }

    void Quality::SetLevel(int level)
    {
        Level = std::clamp(level, 0, 2);
        Shadows = Level == 0 ? EShadows::None : Level == 1 ? EShadows::Hard : EShadows::Soft;
        ShadowDistance = Level == 2 ? 60 : 40;
        SmoothEdges = Level == 2 ? 4 : Level == 1 ? 2 : 1;
    }

    int Quality::ShadowSize() const
    {
        return Shadows == EShadows::None ? 0 : Shadows == EShadows::Hard ? 1024 : 2048;
    }
}
