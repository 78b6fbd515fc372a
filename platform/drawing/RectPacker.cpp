/*
 * Hands out parts of an area and takes them back, with the unused rest kept as a list of free
 * rectangles. Place cuts a part from one of them and puts back up to two remainders, and Release
 * joins a returned part with free neighbours. The order of the list means nothing, so entries are
 * removed by moving the last one into the gap.
 */
#include "platform/drawing/RectPacker.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Two neighbours with a common edge of full length become one.
        bool Join(RectInt& a, const RectInt& b)
        {
            if (a.Y == b.Y && a.Height == b.Height && (a.Right() == b.X || b.Right() == a.X))
            {
                a = {std::min(a.X, b.X), a.Y, a.Width + b.Width, a.Height};
                return true;
            }
            if (a.X == b.X && a.Width == b.Width && (a.Top() == b.Y || b.Top() == a.Y))
            {
                a = {a.X, std::min(a.Y, b.Y), a.Width, a.Height + b.Height};
                return true;
            }
            return false;
        }
    }

    std::optional<RectInt> RectPacker::Place(int width, int height)
    {
        // The free rectangle that leaves the narrowest rest.
        auto best = free_.end();
        int bestRest = 0;
        for (auto at = free_.begin(); at != free_.end(); ++at)
        {
            // Negative when the rectangle is too small in either direction. For 10 by 10, a free
            // 12 by 30 leaves 2 and wins over 15 by 15, which leaves 5.
            const int rest = std::min(at->Width - width, at->Height - height);
            if (rest >= 0 && (best == free_.end() || rest < bestRest))
            {
                best = at;
                bestRest = rest;
            }
        }
        if (best == free_.end())
            return std::nullopt;

        const RectInt from = *best;
        *best = free_.back();
        free_.pop_back();
        const int right = from.Width - width, above = from.Height - height;
        // 30 by 20 out of 100 by 50 leaves 70 to the right and 30 above, so the pieces are 70 by
        // 50 and 30 by 30.
        const bool isSplitUpright = right > above; // the larger rest stays whole
        if (right > 0)
            free_.push_back({from.X + width, from.Y, right, isSplitUpright ? from.Height : height});
        if (above > 0)
            free_.push_back({from.X, from.Y + height, isSplitUpright ? width : from.Width, above});
        return RectInt{from.X, from.Y, width, height};
    }

    // Expects a rectangle just as Place returned it, and once, as nothing here tests for overlaps.
    void RectPacker::Release(const RectInt& place)
    {
        RectInt whole = place;
        for (size_t at = 0; at < free_.size();)
        {
            // Each join shortens the list by one, so starting over comes to an end.
            if (Join(whole, free_[at]))
            {
                free_[at] = free_.back();
                free_.pop_back();
                at = 0; // the greater one may meet others now
            }
            else
                ++at;
        }
        free_.push_back(whole);
    }
}
