/*
 * Links two entities as parent and child; the constructor takes both references by value and moves
 * them in, which spares a second copy.
 */
#pragma once

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    struct RelationObjectResult
    {
        Ref<IEntity> Parent;
        Ref<IEntity> Child;

        FIELDS(Parent, Child)

        RelationObjectResult() = default;
        RelationObjectResult(Ref<IEntity> parent, Ref<IEntity> child)
            : Parent(std::move(parent)), Child(std::move(child))
        {
        }
    };
}
