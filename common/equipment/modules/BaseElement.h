#pragma once

#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    // Elements of one kind that a player has. Id and name are those of the kind.
    struct BaseElement : IEntity
    {
        int Quantity = 0;

        FIELDS_AFTER(IEntity, Quantity)

        int GetBasePrice() const; // 0 for an unknown kind
        EItemType GetItemType() const override { return EItemType::Element; }
        std::string ToString() const override { return _id + ": " + std::to_string(Quantity); }
    };
}
