#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct TextPair
    {
        std::string Key;
        std::string Value;

        FIELDS(Key, Value)
    };

    // Wraps a list so that it can travel alone. Each kind that is used has its RECORDS entry in ListContainers.cpp.
    template <class T>
    struct ListContainer
    {
        std::vector<T> List;

        FIELDS(List)

        ListContainer() = default;
        explicit ListContainer(std::vector<T> list) : List(std::move(list)) {}
    };
}
