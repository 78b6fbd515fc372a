/*
 * Writes a waiting time in two units, changing the format at one hour.
 */
#include "client/ui/WaitText.h"

#include <fmt/format.h>

#include "common/player/Times.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    std::string WaitText(int seconds)
    {
        // 30000 seconds give 30000 / 3600 = 8 and 30000 % 3600 / 60 = 20.
        return seconds < Times::Hour ? Times::ToTimeStringHS(seconds)
                                     : fmt::format("{0}{1} {2}{3}", seconds / Times::Hour, std::string(TextResource::ч),
                                                   seconds % Times::Hour / Times::Minute, std::string(TextResource::м));
    }
}
