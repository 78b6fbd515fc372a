/*
 * Carries a kind, a name and an ordered map of strings; unless it is set, the kind is Building.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "common/protocol/requests/ETemplateRequest.h"

namespace Trelvane::Common
{
    struct Templates
    {
        ETemplateRequest Type = ETemplateRequest::Building;
        OrderedMap<std::string, std::string> Ids;
        std::string Name;

        FIELDS(Type, Ids, Name)
    };
}
