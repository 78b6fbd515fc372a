#pragma once

#include <vector>

#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/protocol/requests/DeviceParams.h"

namespace Trelvane::Common
{
    struct PlayerOptions;

    // How fast the game ran with one set of options.
    struct Statistic
    {
        float Fps = 0;  // the sum over the time
        float Time = 0; // seconds
        Ref<PlayerOptions> Params;
        int Added = 0;

        FIELDS(Fps, Time, Params, Added)

        std::string ToString() const;
    };

    // That, on one device.
    struct DeviceStatistic : IEntity
    {
        std::vector<Statistic> Statistics;
        DeviceParams Device;

        FIELDS_AFTER(IEntity, Statistics, Device)

        std::string ToString() const override;
    };
}
