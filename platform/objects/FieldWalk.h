#pragma once

#include <functional>

#include "platform/objects/Link.h"

namespace Trelvane::Platform
{
    // Calls for every link in a value: in its lists, maps and records too, but not behind references.
    void VisitLinks(const Type& type, void* value, const std::function<void(const LinkKind& kind, void* link)>& visit);

    bool HasLinks(const Type& type);

    // The name of a field as people write it: a private "isOn_" is "IsOn".
    std::string WrittenName(std::string_view field);
}
