/*
 * Makes one-line texts of a group of boxes and of what was taken from a box.
 */
#include "common/player/rewards/LootboxInfo.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/rewards/Lootbox.h"

namespace Trelvane::Common
{
    RECORDS(LootboxInfo, Lootget, LootSendTo)

    namespace
    {
        std::string Join(const std::vector<AnyItem>& items)
        {
            std::string text;
            // The comma goes in front of an item once there is text before it, so an empty list
            // gives an empty string.
            for (const auto& item : items)
                text += (text.empty() ? "" : ", ") + item.ToString();
            return text;
        }
    }

    // A null Lootbox leaves the brackets empty.
    std::string LootboxInfo::ToString() const
    {
        return fmt::format("Lootbox: {0} [{1}], All: {2}/{3}", NameOf(Type), Lootbox ? Lootbox->ToString() : "",
                           CountOpen, Count);
    }

    std::string Lootget::ToString() const
    {
        return "Lootbox: " + Join(Items) + " +" + Join(Dop);
    }
}
