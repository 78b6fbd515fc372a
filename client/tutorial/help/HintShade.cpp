/*
 * Covers its area with quads and leaves the holes free. The edges of the holes, and for round ones
 * many heights between, are gathered and sorted, so that two neighbours bound one band. Within a
 * band each hole counts as a plain span from left to right, and quads fill what lies between the
 * spans.
 */
#include "client/tutorial/help/HintShade.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(HintShade)

    namespace
    {
        constexpr int RoundSteps = 48; // bands through a round hole: their steps lie under the line around it

        struct Span
        {
            float From, To;
        };

        // What a hole leaves open at this height.
        Span Opening(const HintShade::Hole& hole, float y)
        {
            const auto& place = hole.Place;
            // The empty span given back here has From equal to To, and Paint drops it.
            if (y <= place.Y || y >= place.Top())
                return {};
            if (!hole.IsRound)
                return {place.X, place.Right()};
            // A round place of 100 by 100 at 0, 0 has at height 20 an off of -0.6 and a reach of
            // 50 * 0.8 = 40: it is open from 10 to 90.
            const float half = place.Height / 2, off = (y - place.Center().Y) / half;
            const float reach = place.Width / 2 * std::sqrt(std::max(0.0F, 1 - off * off));
            return {place.Center().X - reach, place.Center().X + reach};
        }
    }

    // In bands from the lowest to the highest, each cut where a hole is.
    void HintShade::Paint(const Layer& layer) const
    {
        const auto all = Area().Local();
        std::vector<float> heights{all.Y, all.Top()};
        for (const auto& hole : Holes)
            for (int step = 0; step <= (hole.IsRound ? RoundSteps : 1); ++step)
                heights.push_back(std::clamp(hole.Place.Y + hole.Place.Height * static_cast<float>(step) /
                                                                (hole.IsRound ? RoundSteps : 1),
                                             all.Y, all.Top()));
        std::ranges::sort(heights);

        std::vector<Span> open;
        for (size_t i = 0; i + 1 < heights.size(); ++i)
        {
            const float low = heights[i], high = heights[i + 1];
            // Edges that meet, or that were clamped to the same border, give a band of no height.
            if (high <= low)
                continue;
            open.clear();
            for (const auto& hole : Holes)
                if (const auto span = Opening(hole, (low + high) / 2); span.To > span.From)
                    open.push_back(span);
            std::ranges::sort(open, {}, &Span::From);
            float x = all.X;
            const auto paintTo = [&](float end)
            {
                if (end > x)
                    PaintQuad(layer, {x, low, end - x, high - low}, {0, 0, 1, 1}, nullptr, Material.get(), true);
            };
            for (const auto& span : open)
            {
                paintTo(std::min(span.From, all.Right()));
                // Spans may overlap: after 10 to 50, one from 20 to 30 must not bring x back to
                // 30.
                x = std::max(x, span.To);
            }
            paintTo(all.Right());
        }
    }
}
