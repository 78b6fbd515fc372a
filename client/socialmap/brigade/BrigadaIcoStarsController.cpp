/*
 * Spreads a number over star images as colours, so that a few stars can tell a larger count.
 */
#include "client/socialmap/brigade/BrigadaIcoStarsController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BrigadaIcoStarsController)

    void BrigadaIcoStarsController::ShowStars(const std::vector<Link<Image>>& stars, int s)
    {
        // For 4 over three images the colour indices are 1, 1 and 2.
        const int count = static_cast<int>(stars.size());
        for (int i = 0; i < count; ++i)
            stars[static_cast<size_t>(i)]->Color =
                Colors[std::clamp(std::min((s + i) / count, count - 1), 0, static_cast<int>(std::size(Colors)) - 1)];
    }
}
