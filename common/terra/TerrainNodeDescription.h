#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    // A node of a cell's scene tree.
    struct TerrainNodeDescription
    {
        float X = 0; // position
        float Y = 0;
        float Z = 0;
        float RX = 0; // rotation
        float RY = 0;
        float RZ = 0;
        float SX = 0; // scale
        float SY = 0;
        float SZ = 0;
        int P = 0;
        std::string T;
        std::string L;
        std::vector<Ref<TerrainNodeDescription>> Ns; // children

        FIELDS(X, Y, Z, RX, RY, RZ, SX, SY, SZ, P, T, L, Ns)

        // All nodes below this one.
        int RecursiveNodesCount() const
        {
            auto count = static_cast<int>(Ns.size());
            for (const auto& child : Ns)
                count += child->RecursiveNodesCount();
            return count;
        }
    };
}
