#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/ETerraType.h"

namespace Trelvane::Common
{
    struct Vector3Net;

    // One edit of a node in a cell's scene.
    struct ChangedTerraNode
    {
        ETerraNodeChange C = ETerraNodeChange::None;
        Ref<Vector3Net> P; // local position, rotation in degrees and scale, only for a Move
        Ref<Vector3Net> R;
        Ref<Vector3Net> S;

        FIELDS(C, P, R, S)

        ChangedTerraNode() = default;
        explicit ChangedTerraNode(ETerraNodeChange change) : C(change) {}

        std::string ToString() const;
    };
}
