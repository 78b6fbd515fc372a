#include "client/heroes/armory/AskingPrice.h"

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/player/shop/Auction.h"

namespace Trelvane::Client
{
    void AskingPrice::Change(int percents)
    {
        const int least = std::max(Auction::LowestPrice - Auction::LowerByBonus * Bonuses, 1);
        const auto share = [this](int percent)
        { return std::max(ToIntHalfAway(static_cast<double>(Worth) * percent / 100), 1); };
        Percent = std::clamp(Percent + percents, least, Auction::HighestPrice);
        Price = share(Percent);
    }

    std::string AskingPrice::GetMarkup() const
    {
        return fmt::format("{:+}%", Percent - 100);
    }
}
