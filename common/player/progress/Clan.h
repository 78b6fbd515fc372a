/*
 * An entity that adds no fields of its own to those of IEntity.
 */
#pragma once

#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    struct Clan : IEntity
    {
        FIELDS_AFTER(IEntity)
    };
}
