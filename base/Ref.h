#pragma once

#include <memory>

namespace Trelvane
{
    // A record that several places hold. Empty means "none".
    template <class T>
    using Ref = std::shared_ptr<T>;

    template <class T, class... Args>
    Ref<T> MakeRef(Args&&... args)
    {
        return std::make_shared<T>(std::forward<Args>(args)...);
    }
}
