#pragma once

#include <vector>

#include "base/Fields.h"

namespace Trelvane::Common
{
    // Wraps a list so that it can travel alone. Each kind that is used has its RECORDS entry in ListContainer.cpp.
    template <class T>
    struct ListContainer
    {
        std::vector<T> List;

        FIELDS(List)

        ListContainer() = default;
        explicit ListContainer(std::vector<T> list) : List(std::move(list)) {}
    };
}
