#pragma once

#include <cstdint>

#include "base/Fields.h"
#include "common/craft/GridStatusTypes.h"

namespace Trelvane::Common
{
    // A cell of the craft board, counted from its left and from row 0.
    struct Position
    {
        static constexpr int Columns = 16;
        static constexpr int Rows = 9;

        uint8_t X = 0;
        uint8_t Y = 0;

        FIELDS(X, Y)

        bool operator==(const Position&) const = default;
    };

    // A piece of the drawn border at a cell.
    struct BorderPosition
    {
        uint8_t X = 0;
        uint8_t Y = 0;
        BorderTypesE BorderType = BorderTypesE::None;

        FIELDS(X, Y, BorderType)
    };
}
