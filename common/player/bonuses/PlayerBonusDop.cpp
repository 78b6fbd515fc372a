/*
 * Prints a crystal record as waiting and banked amounts, for example "Crystals1: 3/5".
 */
#include "common/player/bonuses/PlayerBonusDop.h"

#include <fmt/format.h>

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(PlayerBonusDop)

    std::string PlayerBonusDop::ToString() const
    {
        return fmt::format("{0}: {1}/{2}", NameOf(Id), Now, Dop);
    }
}
