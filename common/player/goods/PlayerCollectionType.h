#pragma once

#include <span>
#include <string>
#include <vector>

#include "common/player/goods/ECollection.h"
#include "common/player/goods/PlayerCollection.h"

namespace Trelvane::Common
{
    // One kind of collection: its level and what it is melted from.
    struct PlayerCollectionType
    {
        ECollection Id = ECollection::None;
        int Level = 0; // 1 to 6
        int GoldCost = 0;
        std::vector<ECollection> Neded;

        // A kind takes five times as many of the next lower level, and so on.
        int GetNeededCount(ECollection c) const;
        static int GetNeededCount(int level, int partLevel);

        std::vector<PlayerCollection> Needs() const;
        std::vector<PlayerCollection> Needs1Level() const; // all the way down, not merged
        std::string NeedsInfo() const;
        std::string ToString() const;
    };
}
