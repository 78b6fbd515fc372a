#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/equipment/modules/ElementItemResults.h"

namespace Trelvane::Common
{
    // Only declared here, so code that looks inside Element must include its full type.
    struct BaseElement;

    // What was gained by taking an item apart.
    struct DestroyEquipmentResult
    {
        Ref<BaseElement> Element;
        // The Common:: prefix keeps the type apart from the field of the same name.
        std::vector<Common::DropElementItemResult> DropElementItemResult;

        FIELDS(Element, DropElementItemResult)

        std::string ToString() const;
    };
}
