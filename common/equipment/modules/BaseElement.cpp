/*
 * Prices a stack of elements as its quantity times the unit price of its kind, found by id: 3 at a
 * price of 180 make 540.
 */
#include "common/equipment/modules/BaseElement.h"

#include "common/equipment/modules/BaseElementTypes.h"

namespace Trelvane::Common
{
    int BaseElement::GetBasePrice() const
    {
        const auto* type = BaseElementTypes::Type(*this);
        return type ? Quantity * type->Price : 0;
    }
}
