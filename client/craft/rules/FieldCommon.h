#pragma once

#include <vector>

#include "client/craft/rules/BoardElement.h"

namespace Trelvane::Client
{
    class Board;

    // Elements by their state, column by column. An active one is not under glass.
    struct FieldCommon
    {
        static Ref<BoardElement> FindElementByState(const Board& board, EElementState state);
        static Ref<BoardElement> FindMaxPowerElementByState(const Board& board, EElementState state);
        static std::vector<Ref<BoardElement>> FindAllActiveElementsByState(const Board& board, EElementState state);
    };
}
