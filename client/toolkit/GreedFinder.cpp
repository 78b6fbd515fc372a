/*
 * Marks cells of a grid as taken and finds the first free rectangle by trying every cell as its
 * top left corner. Get only looks and reserves nothing, so a caller has to follow it with Set, or
 * the next Get of the same size returns the same place.
 */
#include "client/toolkit/GreedFinder.h"

namespace Trelvane::Client
{
    GreedFinder::GreedFinder(int cols, int rows)
        : Greed(static_cast<size_t>(cols), std::vector<bool>(static_cast<size_t>(rows))), W(cols), H(rows)
    {
    }

    bool GreedFinder::IsFree(int left, int top, int w, int h) const
    {
        // The bounds are checked first because the loops below index without checks. With 4
        // columns, a block 2 wide at left 3 fails, as 3 + 2 > 4.
        if (left < 0 || top < 0 || left + w > W || top + h > H)
            return false;
        for (int x = left; x < left + w; ++x)
            for (int y = top; y < top + h; ++y)
                if (Greed[static_cast<size_t>(x)][static_cast<size_t>(y)])
                    return false;
        return true;
    }

    std::optional<MapPos> GreedFinder::Get(int w, int h) const
    {
        for (int top = 0; top < H; ++top)
            for (int left = 0; left < W; ++left)
                if (IsFree(left, top, w, h))
                    return MapPos(left, top);
        return std::nullopt;
    }

    void GreedFinder::Set(int left, int top, int w, int h, bool free)
    {
        // A cell outside the grid makes at() throw, and the cells visited before it stay changed.
        for (int x = left; x < left + w; ++x)
            for (int y = top; y < top + h; ++y)
                Greed.at(static_cast<size_t>(x)).at(static_cast<size_t>(y)) = !free;
    }

    std::string GreedFinder::ToString() const
    {
        std::string text;
        for (const auto& column : Greed)
        {
            for (const bool isTaken : column)
                text += isTaken ? '*' : '_';
            text += '\n';
        }
        return text;
    }
}
