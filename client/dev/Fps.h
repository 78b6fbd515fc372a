#pragma once

#include "common/operations/PlayersCount.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct DeviceStatistic;
}

namespace Trelvane::Client
{
    // The overlay of figures for developers.
    struct Fps : Platform::Component
    {
        static inline Common::PlayersCount PlayersCount;

        FIELDS_AFTER(Component)

        static void ShowStat(const std::vector<Ref<Common::DeviceStatistic>>& statistics);
    };
}
