/*
 * Puts a device and its measurements into text, the device first and then the measurements in a
 * row.
 */
#include "common/protocol/requests/DeviceStatistic.h"

#include "base/Records.h"
#include "common/player/PlayerOptions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(DeviceParams, Statistic, DeviceStatistic)

    std::string DeviceParams::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    std::string Statistic::ToString() const
    {
        // Fps is a sum, so 1800 over 30 seconds prints as 60. Without any time it prints 0 instead
        // of dividing by zero.
        return fmt::format("{0}: Fps={1}", Params ? Params->ToString() : "", Time > 0 ? Fps / Time : 0);
    }

    std::string DeviceStatistic::ToString() const
    {
        std::string text;
        for (const auto& statistic : Statistics)
            text += (text.empty() ? "" : ", ") + statistic.ToString();
        return Device.ToString() + ":\n" + text;
    }
}
