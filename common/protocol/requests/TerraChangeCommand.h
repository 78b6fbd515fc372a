#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    struct ChangedTerraNode;
    struct DestroyRequest;

    // A node of a terra's scene has changed. Its path counts siblings from the node itself up to the child of the
    // terra's own object, so it is walked from the end.
    struct TerraChangeCommand
    {
        MapPos Terra;
        std::string Path; // "3,0,12"
        Ref<DestroyRequest> Destroy;
        Ref<ChangedTerraNode> Change;

        FIELDS(Terra, Path, Destroy, Change)

        std::vector<int> GetPath() const { return GetPath(Path); }
        static std::vector<int> GetPath(std::string_view path);
        const std::string& SetPath(const std::vector<int>& path);

        std::string ToString() const;
    };
}
