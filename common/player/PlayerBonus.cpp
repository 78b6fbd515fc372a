/*
 * Ties a bonus record, an Id with a Count, to its description in BonusData and to a short text
 * form.
 */
#include "common/player/PlayerBonus.h"

#include "base/Records.h"
#include "common/player/BonusData.h"

namespace Trelvane::Common
{
    RECORDS(PlayerBonus)

    const BonusType& PlayerBonus::Type() const
    {
        // Looked up by Id on each call and not kept in the record, so the result follows a changed
        // Id.
        return BonusData::Type(Id);
    }

    // A Count of 3 gives the name of the Id followed by ": 3". Zero and negative counts are
    // printed as they are.
    std::string PlayerBonus::ToString() const
    {
        return NameOf(Id) + ": " + std::to_string(Count);
    }
}
