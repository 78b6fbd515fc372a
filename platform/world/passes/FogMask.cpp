/*
 * Remembers in a square picture how far each cell of the map has been seen, and has the rest
 * covered on the screen. Hide creates that picture and must run before the others; OnWake sees to
 * it. Reveal only ever brightens cells and IsSeen reads them back, both with the rows upside down.
 * Change brings the texture up to date when cells have changed, then draws.
 */
#include "platform/world/passes/FogMask.h"

#include <algorithm>
#include <cmath>

#include "platform/maths/Maths.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    void FogMask::OnWake()
    {
        Hide();
    }

    void FogMask::Hide()
    {
        const auto side = static_cast<size_t>(std::clamp(Cells, 8, 1024));
        seen_ = {static_cast<int>(side), static_cast<int>(side), std::vector<uint8_t>(side * side * 4)};
        // The new bytes are all 0, which means unseen; only alpha has to be filled.
        for (size_t alpha = 3; alpha < seen_.Pixels.size(); alpha += 4)
            seen_.Pixels[alpha] = 255;
        isChanged_ = true;
    }

    void FogMask::Reveal(Vector3 point)
    {
        constexpr float Soft = 0.35f; // of the brush
        const int side = seen_.Width;
        // Sizes of zero would be divided by below.
        if (Area.Width <= 0 || Area.Height <= 0 || Brush <= 0)
            return;
        const Vector2 cell{Area.Width / static_cast<float>(side), Area.Height / static_cast<float>(side)};
        // Held to the map before the cast, so a brush that hangs over the edge is cut off and one
        // far outside gives an empty range.
        const auto index = [side](float place)
        { return static_cast<int>(std::clamp(place, 0.0f, static_cast<float>(side))); };
        // The right end is exclusive, hence the 1: cells of 1.5625 metres on a map from -100, with
        // a brush of 12 around 0, give 56 up to but not including 72.
        const int left = index((point.X - Brush - Area.X) / cell.X),
                  right = index((point.X + Brush - Area.X) / cell.X + 1);
        const int low = index((point.Z - Brush - Area.Y) / cell.Y),
                  high = index((point.Z + Brush - Area.Y) / cell.Y + 1);
        for (int y = low; y < high; ++y)
            for (int x = left; x < right; ++x)
            {
                const Vector2 middle{Area.X + (static_cast<float>(x) + 0.5f) * cell.X,
                                     Area.Y + (static_cast<float>(y) + 0.5f) * cell.Y};
                const float far = Vector2::Distance(middle, point.XZ()) / Brush;
                // Fully seen up to 0.65 of the brush, then fading to its edge: with 12 metres the
                // fade begins at 7.8.
                const auto seen = static_cast<uint8_t>(std::lround(SmoothStep(0, 255, (1 - far) / Soft)));
                auto& known = seen_.Pixels[(static_cast<size_t>(side - 1 - y) * static_cast<size_t>(side) +
                                            static_cast<size_t>(x)) *
                                           4];
                isChanged_ |= seen > known;
                // The greater value wins, so the soft edge of a new brush does not darken what was
                // seen before.
                known = std::max(known, seen);
            }
    }

    bool FogMask::IsSeen(Vector3 point) const
    {
        if (!Area.Contains(point.XZ()))
            return false;
        const auto side = static_cast<size_t>(seen_.Width);
        // A point on the far edge has the part 1 and would fall one cell outside without the
        // limit.
        const auto cell = [side](float part)
        { return std::min(static_cast<size_t>(part * static_cast<float>(side)), side - 1); };
        const size_t x = cell((point.X - Area.X) / Area.Width), y = cell((point.Z - Area.Y) / Area.Height);
        // Half seen is enough, which a brush of 12 metres reaches about 9.9 metres out.
        return seen_.Pixels[((side - 1 - y) * side + x) * 4] >= 128;
    }

    void FogMask::Change(EffectChain& chain, const Camera&)
    {
        // The picture is square, so comparing widths notices a new number of cells.
        if (!texture_ || texture_->Width() != seen_.Width)
            texture_ = MakeRef<Texture>(seen_, Texture::Settings{.SmallerSizes = 0});
        else if (isChanged_)
            texture_->Write(0, 0, seen_);
        isChanged_ = false;
        auto& material = *WorldShaders::Get("FogOfWar");
        material.Set("_Seen", texture_);
        material.Set("_Area", std::array{Area.X, Area.Y, Area.Width, Area.Height});
        material.Set("_Color", Color);
        chain.Draw(material);
    }
}
