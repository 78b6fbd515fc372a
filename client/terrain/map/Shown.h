#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The components below an object that are shown whenever it is. A menu switches the whole world off, and the server
    // changes terras meanwhile, so "active" is the wrong question there.
    template <class T>
    std::vector<T*> ShownBelow(const Object& top)
    {
        std::vector<T*> all;
        const auto collect = [&all](const auto& self, const Object& object) -> void
        {
            if (auto* found = object.GetComponent<T>())
                all.push_back(found);
            for (const auto& child : object.Children())
                if (child->IsActiveSelf())
                    self(self, *child);
        };
        collect(collect, top);
        return all;
    }
}
