#include "client/heroes/armory/AskingPrice.h"

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/shop/Auction.h"

namespace Trelvane::Client
{
    // Each step is rounded by itself, and only the bounds are reckoned from the whole percentage.
    void AskingPrice::Change(int percents)
    {
        const int least = std::max(Auction::LowestPrice - Auction::LowerByBonus * Bonuses, 1);
        const auto share = [this](int percent) { return static_cast<double>(Worth) * percent / 100; };
        Percent = std::clamp(Percent + percents, least, Auction::HighestPrice);
        Price = std::clamp(Price + ToIntHalfEven(share(percents)), std::max(ToIntHalfAway(share(least)), 1),
                           std::max(ToIntTruncated(share(Auction::HighestPrice)), 1));
    }

    std::string AskingPrice::GetMarkup() const
    {
        return fmt::format("{:+}%", Percent - 100);
    }
}
