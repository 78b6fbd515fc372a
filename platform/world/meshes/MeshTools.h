#pragma once

#include <functional>
#include <string>

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // Makes a part of the world cheaper to draw, once it is built.
    struct MeshTools
    {
        using OnError = std::function<void(const std::string& what, const std::string& where)>;

        // One mesh for all active ones below an object that share their materials; they themselves are switched off.
        // Answers how many meshes there are now.
        static int Combine(Object& root, const OnError& onError = nullptr);

        // Leaves out so many per cent of all triangles below an object; inactive objects keep theirs.
        static void Simplify(Object& root, float percent);
    };
}
