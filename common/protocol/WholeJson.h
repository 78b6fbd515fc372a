#pragma once

#include <string>

#include "base/Types.h"

namespace Trelvane::Common
{
    namespace Codec
    {
        std::string WriteWholeJson(const Type& type, const void* value);
    }

    // For resources that people read and tools write too: the class of every object, and no member left out.
    template <class T>
    std::string WholeJson(const T& value)
    {
        return Codec::WriteWholeJson(TypeOf<T>(), &value);
    }
}
