/*
 * Lists the kinds of thing a TemplateRequest can name as its Type.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(ETemplateRequest, int, Building, BuildingTemplates, Chapter)
}
