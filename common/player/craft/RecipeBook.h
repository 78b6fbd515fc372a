#pragma once

#include <string_view>

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseReciept;
}

// The recipes and puzzles as they are delivered: what a client says about one is held against these.
namespace Trelvane::Common::RecipeBook
{
    Ref<const BaseReciept> Find(std::string_view name); // the first call reads them all

    // None when the one of that name is of another class.
    template <class T>
    Ref<const T> Find(std::string_view name)
    {
        return std::dynamic_pointer_cast<const T>(Find(name));
    }
}
