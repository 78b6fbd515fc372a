/*
 * Links a held record to the fixed facts of its kind and prints it for reading.
 */
#include "common/player/bonuses/PlayerBonus.h"

#include "base/Records.h"
#include "common/player/bonuses/BonusData.h"

namespace Trelvane::Common
{
    RECORDS(PlayerBonus)

    const BonusType& PlayerBonus::Type() const
    {
        // Looked up by Id on each call, so the record itself stores only Id and Count.
        return BonusData::Type(Id);
    }

    std::string PlayerBonus::ToString() const
    {
        return NameOf(Id) + ": " + std::to_string(Count);
    }
}
