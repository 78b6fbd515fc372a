#pragma once

#include <vector>

#include "base/Enum.h"
#include "base/Random.h"

namespace Trelvane::Client
{
    class Board;

    ENUM(EMarks, int, Move, Add, Glass, Module, MoveCorr, AddCorr, Shreder, CloseCell, SilverCube, GoldCube)
}

// What the evil character throws onto a new armour's board.
namespace Trelvane::Client::Obstacles
{
    // The worse those before were, the likelier is one that helps.
    std::vector<EMarks> DrawKinds(int count, Random& dice);

    void InitPomehi(Board& board);
}
