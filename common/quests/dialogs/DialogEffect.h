#pragma once

#include <string>

#include "base/Fields.h"
#include "common/quests/dialogs/EResult.h"

namespace Trelvane::Common
{
    // What a dialog gives or takes.
    struct DialogEffect
    {
        EResult Effect = EResult::None;
        int Subtype = 0; // a member of the enumeration that belongs to the kind
        int Count = 0;   // below 0 for a loss

        FIELDS(Effect, Subtype, Count)

        std::string ToString() const;

        bool operator==(const DialogEffect&) const = default;
    };
}
