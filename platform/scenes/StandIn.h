#pragma once

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // An object with one component of a class and a child for every object that the fields of that component
    // link, named after the field; those children's own links the same way.
    Ref<Object> CreateStandIn(std::string name, const ComponentClass& kind);
}
