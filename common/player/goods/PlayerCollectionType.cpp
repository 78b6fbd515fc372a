/*
 * Works out what one unit of a kind is melted from, using its level and its list of parts. Needs
 * gives the direct parts; Needs1Level follows each part's own recipe through the catalogue down to
 * level 1.
 */
#include "common/player/goods/PlayerCollectionType.h"

#include <cmath>

#include "base/Rounding.h"
#include "common/player/goods/PlayerCollectionTypes.h"

namespace Trelvane::Common
{
    int PlayerCollectionType::GetNeededCount(ECollection c) const
    {
        return GetNeededCount(Level, PlayerCollectionTypes::Type(c).Level);
    }

    int PlayerCollectionType::GetNeededCount(int level, int partLevel)
    {
        // Level 3 from level 1 gives 25. A part above the kind would give 0, by which
        // GetAddingCollectionCount divides.
        return ToIntTruncated(std::pow(5.0, level - partLevel));
    }

    std::vector<PlayerCollection> PlayerCollectionType::Needs() const
    {
        std::vector<PlayerCollection> needs;
        for (const auto kind : Neded)
            needs.emplace_back(kind, GetNeededCount(kind));
        return needs;
    }

    std::vector<PlayerCollection> PlayerCollectionType::Needs1Level() const
    {
        std::vector<PlayerCollection> needs;
        for (const auto& need : Needs())
        {
            if (need.Type().Level <= 1)
            {
                needs.push_back(need);
                continue;
            }
            // Ends because parts have lower levels. T3Graviorum needs 25 T1Poison and 5
            // T2Altheorum, each of these 5 T1Ether: 25 T1Poison and 25 T1Ether.
            for (const auto& deeper : need.Type().Needs1Level())
                needs.emplace_back(deeper.Id, deeper.Count * need.Count);
        }
        return needs;
    }

    std::string PlayerCollectionType::NeedsInfo() const
    {
        std::string text = NameOf(Id) + " = ";
        const char* separator = "";
        for (const auto& need : Needs())
        {
            text += separator + need.ToString();
            separator = " + ";
        }
        return text;
    }

    std::string PlayerCollectionType::ToString() const
    {
        return NameOf(Id) + "/" + std::to_string(Level);
    }
}
