/*
 * Builds the identity of an element kind from its structure and colour, and copies that identity
 * onto each new stack so that the stack can find its kind again.
 */
#include "common/equipment/modules/BaseElementType.h"

namespace Trelvane::Common
{
    void BaseElementType::SetName()
    {
        // Needs Type and ColorType to be set first. Id, name and picture become the same string,
        // so a change of naming also changes the key by which stacks are looked up.
        Name = Sprite = _id = NameOf(Type) + NameOf(ColorType);
    }

    BaseElement BaseElementType::GetNewElement(int quantity) const
    {
        BaseElement element;
        // The stack keeps no pointer to its kind; BaseElementTypes::Type finds price and the rest
        // by this id.
        element._id = _id;
        element.Name = Name;
        element.Quantity = quantity;
        return element;
    }
}
