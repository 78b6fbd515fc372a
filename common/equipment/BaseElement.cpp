/*
 * Prices a stack as its quantity times its type's price, or 0 without a type.
 */
#include "common/equipment/BaseElement.h"

#include "common/equipment/BaseElementTypes.h"

namespace Trelvane::Common
{
    int BaseElement::GetBasePrice() const
    {
        const auto* type = BaseElementTypes::Type(*this);
        return type ? Quantity * type->Price : 0;
    }
}
