/*
 * Finds how far texts and signs stand out by comparing pixels of the whole picture with those of a
 * picture in which they are transparent. The scene is drawn three times: whole, without the texts,
 * and without the signs. Pixels that differ belong to the graphic, and the second picture shows
 * what lies under them. All three pictures must have the same size, as one offset serves for both
 * that are compared. The findings of texts come first, then those of signs, and whatever has gone
 * meanwhile is left out.
 */
#include "roads/Legibility.h"

#include <algorithm>
#include <cmath>

#include "Contrast.h"

namespace Trelvane::Roads
{
    using namespace Platform;

    namespace
    {
        // Draws without some widgets. Each frame may destroy some of them.
        template <class T>
        Picture Without(const std::vector<Platform::Link<T>>& graphics, const std::function<Picture()>& draw)
        {
            // One entry for each link, with 0 for one that is gone, so that the indexes still
            // match when the values are put back. The links are asked anew after the drawing.
            std::vector<float> before;
            for (const auto& graphic : graphics)
            {
                before.push_back(graphic ? graphic->Alpha() : 0);
                if (graphic)
                    graphic->SetAlpha(0);
            }
            auto picture = draw();
            for (size_t i = 0; i < graphics.size(); ++i)
                if (graphics[i])
                    graphics[i]->SetAlpha(before[i]);
            return picture;
        }
    }

    std::vector<Legibility::Finding> Legibility::Measure(const std::function<Picture()>& draw,
                                                         const std::vector<Platform::Link<Text>>& texts,
                                                         const std::vector<Platform::Link<Image>>& signs)
    {
        std::vector<Finding> findings;
        const auto whole = draw();
        // The texts have their alpha back before the signs lose theirs, so each picture lacks one
        // kind only, and a sign under a text counts as its ground.
        const auto withoutTexts = Without(texts, draw), withoutSigns = Without(signs, draw);
        const auto side = static_cast<float>(std::min(whole.Width, whole.Height));
        for (const auto& text : texts)
        {
            if (!text)
                continue;
            const auto& layout = text->Layout();
            const Vector2 origin = text->LayoutOrigin(), size = layout.Size();
            // How far the left edge lies from the origin. For a width of 200 and an origin at 300,
            // the edge is at 300, 200 or 100 for the three cases.
            const float left = text->Align == EAlign::Start ? 0 : text->Align == EAlign::Middle ? size.X / 2 : size.X;
            // The smallest letter decides for the whole text; 1000 remains when it has none.
            float letters = 1000;
            for (const auto& sign : layout.Signs())
                letters = std::min(letters, sign.Size);
            // The length of the up vector in the world is the scale of the text. Letters of 20 at
            // a scale of 1.5, on a shorter side of 720, give 20 * 1.5 * 1080 / 720 = 45.
            const float scale = text->GetTransform().ToWorld().Direction(Vector3::Up).Length();
            findings.push_back(
                {Platform::Link<Graphic>(text.Get()),
                 ContrastOf(*text, {origin.X - left, origin.Y - size.Y, size.X, size.Y}, whole, withoutTexts),
                 letters * scale * 1080 / side});
        }
        // Signs have no letters, so their size is a fixed 1000 that is neither measured nor
        // scaled.
        for (const auto& sign : signs)
            if (sign)
                findings.push_back({Platform::Link<Graphic>(sign.Get()),
                                    ContrastOf(*sign, sign->Area().Local(), whole, withoutSigns), 1000});
        return findings;
    }

    // That of the clearest tenth of its pixels: letters are thin, and most of them lie half beside a stroke. 0 when
    // nothing of it is seen.
    float Legibility::ContrastOf(const Graphic& what, const Rect& local, const Picture& with, const Picture& without)
    {
        const Matrix& matrix = what.GetTransform().ToWorld();
        const Vector2 from = matrix.Point({local.X, local.Y, 0}).XY();
        const Vector2 to = matrix.Point({local.Right(), local.Top(), 0}).XY();
        std::vector<float> ratios;
        // A mirroring matrix may swap the corners, hence min and max. Edges are widened to whole
        // pixels and cut to the picture: from 10.4 to 20.2 the columns 10 to 20 are looked at.
        // Outside the picture the loops do not run.
        const int left = std::max(0, static_cast<int>(std::min(from.X, to.X)));
        const int right = std::min(with.Width, static_cast<int>(std::ceil(std::max(from.X, to.X))));
        const int bottom = std::max(0, static_cast<int>(std::min(from.Y, to.Y)));
        const int top = std::min(with.Height, static_cast<int>(std::ceil(std::max(from.Y, to.Y))));
        for (int y = bottom; y < top; ++y)
            for (int x = left; x < right; ++x)
            {
                // Rows are stored from the top while y counts from the bottom: in a height of 100,
                // y = 0 is row 99. A pixel takes four bytes, of which the first three are
                // compared.
                const size_t at = (static_cast<size_t>(with.Height - 1 - y) * with.Width + x) * 4;
                const uint8_t *one = &with.Pixels[at], *other = &without.Pixels[at];
                // Differences that sum to 5 or less count as no change, so such a pixel is not
                // taken for a part of the graphic.
                if (std::abs(one[0] - other[0]) + std::abs(one[1] - other[1]) + std::abs(one[2] - other[2]) < 6)
                    continue;
                ratios.push_back(Trelvane::ContrastOf(Color::FromBytes(one[0], one[1], one[2]),
                                                      Color::FromBytes(other[0], other[1], other[2])));
            }
        if (ratios.empty())
            return 0;
        // The index is always below the size: 50 ratios give 45, which leaves five values from
        // there on. Only this place has to be right, so a full sort is not needed.
        const auto clear = ratios.begin() + static_cast<std::ptrdiff_t>(ratios.size() * 9 / 10);
        std::ranges::nth_element(ratios, clear);
        return *clear;
    }
}
