#pragma once

#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    // A mesh file that a tool has written: the line "FACETS", then 28 bytes for each flat triangle. They are nine
    // coordinates of 16 bits in 256ths of a metre, the low byte first, three colours of three bytes, and its part.
    struct FacetFile
    {
        static bool Is(const ResourceFile& file);
        static Result<Ref<Mesh>> Read(const ResourceFile& file);
    };
}
