#pragma once

#include <string>
#include <string_view>

#include "base/Records.h"

// The names that records have in "$type": on the wire, in stored profiles and in resources.
namespace Trelvane::Common::Codec
{
    // "Trelvane.Common.Domain.Craft.BaseQuestReciept, Trelvane.Common"
    const std::string& TypeName(const Record& record);

    // With the library or without, and also without the namespaces below Trelvane.Common, as older files have it.
    // None for a stranger.
    const Record* RecordOf(std::string_view typeName);
}
