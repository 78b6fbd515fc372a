/*
 * Pairs one element reference with a list of drop references.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseElement;
    struct DropElementItemResult;

    // What was gained by taking an item apart.
    struct DestroyEquipmentResult
    {
        Ref<BaseElement> Element;
        // Common:: is needed because the member has the same name as its type.
        std::vector<Ref<Common::DropElementItemResult>> DropElementItemResult;

        FIELDS(Element, DropElementItemResult)

        std::string ToString() const;
    };
}
