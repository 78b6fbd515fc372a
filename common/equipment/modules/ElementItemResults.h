/*
 * Two plain records about elements: a drop chance paired with the element it yields, and sell and
 * buy prices keyed by element id.
 */
#pragma once

#include "base/Ref.h"
#include "common/equipment/modules/BaseElementType.h"

namespace Trelvane::Common
{
    struct DropElementItemResult
    {
        double DropChance = 0;
        Ref<BaseElementType> Element;

        FIELDS(DropChance, Element)
    };

    struct ElementPriceItemResult
    {
        std::string ElementId;
        float SellPrice = 0;
        float BuyPrice = 0;

        FIELDS(ElementId, SellPrice, BuyPrice)
    };
}
