#pragma once

#include <optional>
#include <string>
#include <vector>

#include "common/terra/positions/MapPos.h"

namespace Trelvane::Client
{
    // Finds room for blocks on a grid of cells: row by row from the top, from the left in each.
    class GreedFinder
    {
    public:
        std::vector<std::vector<bool>> Greed; // by column and row; true: taken
        int W = 0;
        int H = 0;
        int Max = 0; // the lowest row that the last layout reached

        GreedFinder(int cols, int rows);

        bool IsFree(int left, int top, int w, int h) const;
        std::optional<MapPos> Get(int w, int h) const;
        void Set(int left, int top, int w, int h, bool free);

        std::string ToString() const; // a line for each column, * for taken
    };
}
