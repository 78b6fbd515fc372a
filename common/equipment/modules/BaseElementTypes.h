#pragma once

#include <string_view>
#include <vector>

#include "common/equipment/modules/BaseElementType.h"

namespace Trelvane::Common
{
    // All kinds of element. Look-ups answer nullptr for a kind that there is not.
    struct BaseElementTypes
    {
        static const std::vector<BaseElementType>& All();                      // in the order of their table
        static const std::vector<const BaseElementType*>& ElementsTypesList(); // by price, without the special cube
        static const BaseElementType* Type(ETrigger trigger);
        static const BaseElementType* Type(std::string_view id);
        static const BaseElementType* Type(const BaseElement& element) { return Type(element._id); }
        static const BaseElementType& GetRandomElementType();              // cheap ones far more often
        static const BaseElementType& GetRandomElementType(int heroLevel); // of those that he can use

        // Gives every kind its name, and its colours from its durability.
        static void ElementsInit(std::vector<BaseElementType>& elements);
    };
}
