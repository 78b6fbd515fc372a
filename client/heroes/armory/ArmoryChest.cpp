/*
 * Turns the numbers given to Show into texts, a fill and one of two pictures, and keeps none of
 * them.
 */
#include "client/heroes/armory/ArmoryChest.h"

#include <fmt/format.h>

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ArmoryChest)

    void ArmoryChest::Show(int used, int room, const std::string& places, int cost)
    {
        const bool isFull = used >= room;
        Half->SetActive(!isFull);
        Full->SetActive(isFull);
        Used->Content = fmt::format("{}/{}", used, room);
        // With 30 of 40 used the fill is 0.25; max keeps a room of 0 from dividing by zero.
        Fill->FillAmount = 1 - static_cast<float>(used) / static_cast<float>(std::max(room, 1)); // what is free
        // Half in whole numbers: a room of 25 offers +12.
        Offer->Content = fmt::format("+{0} {1}", room / 2, places);
        Cost->Content = std::to_string(cost);
    }
}
