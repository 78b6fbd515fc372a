/*
 * Paints a sprite, or a plain area when there is none, as one or up to nine textured pieces. Paint
 * takes the rectangle from Place and the pieces from Cut, each a local rectangle with its part of
 * the texture, trims them to the filled part and hands them to PaintQuad. A partly filled radial
 * image goes to PaintRadial instead, which lays triangles round the middle.
 */
#include "platform/interface/Image.h"

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The part of a rectangle that another one is within a third: both shrink alike.
        Rect Within(const Rect& of, const Rect& whole, const Rect& part)
        {
            // The part from 25 to 75 of a width of 100 becomes 0.25 to 0.75 of a texture from 0 to
            // 1. An empty whole gives scale 0 instead of a division by zero.
            const Vector2 scale{whole.Width ? of.Width / whole.Width : 0, whole.Height ? of.Height / whole.Height : 0};
            return {of.X + (part.X - whole.X) * scale.X, of.Y + (part.Y - whole.Y) * scale.Y, part.Width * scale.X,
                    part.Height * scale.Y};
        }

        Rect Common(const Rect& a, const Rect& b)
        {
            // Without an overlap the width or height comes out as zero or less, which Paint tests
            // for.
            const float x = std::max(a.X, b.X), y = std::max(a.Y, b.Y);
            return {x, y, std::min(a.Right(), b.Right()) - x, std::min(a.Top(), b.Top()) - y};
        }
    }

    void Image::SetNativeSize()
    {
        if (Sprite)
            Area().SetSize(Sprite->Size());
    }

    Rect Image::Place() const
    {
        const Rect all = Area().Local();
        const Vector2 native = Shown() ? Shown()->Size() : Vector2{};
        if (Fit != EFit::Inside || native.X <= 0 || native.Y <= 0)
            return all;
        // The smaller ratio keeps the shape and shows the whole: 200 by 100 in a square of 100
        // becomes 100 by 50, with 25 free above and below.
        const Vector2 size = native * std::min(all.Width / native.X, all.Height / native.Y);
        return {all.Center().X - size.X / 2, all.Center().Y - size.Y / 2, size.X, size.Y};
    }

    // One for a plain sprite, nine for a frame: its corners keep their size, its sides their width.
    Image::Pieces Image::Cut(const Rect& place, float themeScale) const
    {
        Pieces pieces;
        const auto& sprite = Shown();
        if (!sprite)
        {
            pieces.Add(place, {0, 0, 1, 1});
            return pieces;
        }
        const Vector2 texture{static_cast<float>(sprite->Picture->Width()),
                              static_cast<float>(sprite->Picture->Height())};
        const Rect on{static_cast<float>(sprite->Area.X) / texture.X, static_cast<float>(sprite->Area.Y) / texture.Y,
                      static_cast<float>(sprite->Area.Width) / texture.X,
                      static_cast<float>(sprite->Area.Height) / texture.Y};
        const Edges& frame = sprite->Frame;
        if (Fit == EFit::Cover)
        {
            const Vector2 size = sprite->Size();
            // The greater ratio fills the place and cuts off the rest: for 200 by 100 in a square
            // of 100 the scale is 1, and the middle half of the width is seen.
            const float scale = std::max(place.Width / size.X, place.Height / size.Y);
            const Vector2 seen{place.Width / (size.X * scale), place.Height / (size.Y * scale)};
            pieces.Add(place, {on.Center().X - on.Width * seen.X / 2, on.Center().Y - on.Height * seen.Y / 2,
                               on.Width * seen.X, on.Height * seen.Y});
            return pieces;
        }
        if (frame.IsZero())
        {
            pieces.Add(place, on);
            return pieces;
        }

        const Vector2 sum = frame.Sum();
        // Shrinks the borders where opposite ones would overlap: 20 on either side in a width of
        // 20 get unit 0.5, so 10 each, and no middle is left.
        const float unit = std::min({themeScale / sprite->Density, sum.X ? place.Width / sum.X : themeScale,
                                     sum.Y ? place.Height / sum.Y : themeScale});
        // Four cuts on each axis, in units on the place and as shares on the texture; equal
        // indices belong together.
        const float x[] = {place.X, place.X + frame.Left * unit, place.Right() - frame.Right * unit, place.Right()};
        const float y[] = {place.Y, place.Y + frame.Bottom * unit, place.Top() - frame.Top * unit, place.Top()};
        const float u[] = {on.X, on.X + frame.Left / texture.X, on.Right() - frame.Right / texture.X, on.Right()};
        const float v[] = {on.Y, on.Y + frame.Bottom / texture.Y, on.Top() - frame.Top / texture.Y, on.Top()};
        // Cells without width or height are left out, so there may be fewer than nine.
        for (int row = 0; row < 3; ++row)
            for (int column = 0; column < 3; ++column)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    pieces.Add({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]},
                               {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]});
        return pieces;
    }

    void Image::Paint(const Layer& layer) const
    {
        const Rect place = Place();
        const float amount = Clamp01(FillAmount);
        if (Fill != EFill::Whole && amount <= 0)
            return;
        // A themeScale of 0 takes the borders' width away, which leaves the middle of a framed
        // sprite as its one piece. A full circle is painted below like a whole image, borders
        // included.
        if (Fill == EFill::Radial && amount < 1)
            return PaintRadial(layer, Cut(place, 0).All.front());

        Rect part = place;
        if (Fill == EFill::Horizontal)
        {
            part.Width *= amount;
            // Uses the width already cut: a quarter of 200 from the right is 50 wide and starts at
            // 150.
            part.X += FillFrom == ESide::Right ? place.Width - part.Width : 0;
        }
        else if (Fill == EFill::Vertical)
        {
            part.Height *= amount;
            part.Y += FillFrom == ESide::Top ? place.Height - part.Height : 0;
        }
        const auto pieces = Cut(place, layer.On.ThemeScale);
        for (const auto& piece : std::span(pieces.All).first(pieces.Count))
        {
            // Place and texture are trimmed alike, so a partial fill reveals the picture and does
            // not squeeze it.
            const Rect seen = Common(piece.Local, part);
            if (seen.Width > 0 && seen.Height > 0)
                PaintQuad(layer, seen, Within(piece.OnTexture, piece.Local, seen), TextureShown(), Material.get(),
                          !Shown() || !Shown()->Frame.IsZero());
        }
    }

    void Image::PaintRadial(const Layer& layer, const Piece& piece) const
    {
        const float start = FillFrom == ESide::Bottom  ? 270
                            : FillFrom == ESide::Right ? 0
                            : FillFrom == ESide::Top   ? 90
                                                       : 180;
        const float turn = Clamp01(FillAmount) * 360 * (IsClockwise ? -1.0f : 1.0f);
        const uint32_t color = Painter::Pack(layer.Color);
        // Seen from the middle, the edge of a square of side 2.
        const auto corner = [&](float x, float y)
        {
            const Vector2 share{(x + 1) / 2, (y + 1) / 2};
            const Rect &local = piece.Local, &on = piece.OnTexture;
            return Painter::Corner{
                layer.ToPixels.Point({local.X + share.X * local.Width, local.Y + share.Y * local.Height, 0}).XY(),
                {on.X + share.X * on.Width, on.Y + share.Y * on.Height},
                color};
        };
        const auto edge = [&](float angle)
        {
            // Stretches the direction until it meets the square: 45 degrees gives the corner (1,
            // 1). The greater of the two is at least about 0.7, so it can be divided by.
            const float x = Cos(angle), y = Sin(angle), reach = std::max(std::abs(x), std::abs(y));
            return corner(x / reach, y / reach);
        };
        // Triangles from the middle, one to each corner of the square.
        constexpr float Quarter = 90, FirstCorner = 45;
        for (float done = 0; done < std::abs(turn);)
        {
            // The start is the middle of a side, so the first corner is 45 degrees away and the
            // next ones 90. A triangle reaching past a corner would cut it off. Half a circle
            // takes steps of 45, 90 and 45.
            const float toCorner = done == 0 ? FirstCorner : Quarter;
            const float next = std::min(done + toCorner, std::abs(turn));
            const float from = turn < 0 ? start - done : start + done, to = turn < 0 ? start - next : start + next;
            const Painter::Corner triangle[] = {corner(0, 0), edge(from), edge(to)};
            layer.On.To.Add(triangle, TextureShown(), Material.get());
            done = next;
        }
    }
}
