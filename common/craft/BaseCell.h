#pragma once

#include <cstdint>
#include <vector>

#include "base/Fields.h"
#include "common/craft/GridStatusTypes.h"

namespace Trelvane::Common
{
    struct Coordinate
    {
        uint8_t X = 0;
        uint8_t Y = 0;

        FIELDS(X, Y)
    };

    // Base of everything that has a place on the craft board.
    struct BaseCell
    {
        uint8_t X = 0;
        uint8_t Y = 0;

        FIELDS(X, Y)
    };

    // The record of one cell.
    struct BaseGrid : BaseCell
    {
        std::vector<GridStatusTypes> Status;
        std::vector<GridCharacterTypes> Character;

        FIELDS_AFTER(BaseCell, Status, Character)
    };

    // A module chip on the board.
    struct BaseChip : BaseCell
    {
        FIELDS_AFTER(BaseCell)
    };

    // What a quest asks of a cell.
    struct Mark
    {
        uint8_t X = 0;
        uint8_t Y = 0;
        CraftQuestMarkTypes MarkType = CraftQuestMarkTypes::Null;

        FIELDS(X, Y, MarkType)
    };
}
