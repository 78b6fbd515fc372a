#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a cell of the craft board allows. A cell has several at once.
    ENUM(GridStatusTypes, int, UnUse, Free, Block, Occupied, FreeForModule, FreeForElement, ApplyMagic)

    ENUM(GridCharacterTypes, int, Null, MoveOn, AddOn)

    ENUM(BorderTypesE, int, None, LeftTop, MiddleHorizont, MiddleVertical, RightTop, LeftBottom, RightBottom, Closed)

    ENUM(CraftQuestMarkTypes, int, Null, Move, Add, Block, Unuse, PowerUp, Move2, Add2, Move3, Add3)
}
