/*
 * Names a template by kind and id, with a map position beside it. Left alone, Type means a
 * building.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/requests/ETemplateRequest.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    struct TemplateRequest
    {
        ETemplateRequest Type = ETemplateRequest::Building;
        std::string Id;
        MapPos Pos;

        FIELDS(Type, Id, Pos)
    };
}
