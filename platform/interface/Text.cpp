/*
 * Draws a text into its widget's area, one textured rectangle for each glyph, and takes from the
 * theme the font, size and colour that were not given. Painting and counting go through Layout,
 * which keeps its last result and works anew only when the content, the settings or the room
 * differ, so the fields may be changed without telling anyone. A fitted text looks for its size by
 * halving; if that is not enough and it has no tags, it is cut.
 */
#include "platform/interface/Text.h"

#include "base/Rounding.h"
#include "base/Utf8.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Theme.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr Color AsStyled{-1, -1, -1, 1}; // its opacity may be changed before the style counts

        // Pixels. The picture of a larger sign is stretched: it may not fit a page, and to draw its outline would take
        // seconds.
        constexpr float LargestSign = 1024, LargestOutlined = 256;

        // As much as is inside, with "…" for the rest.
        TextLayout Shorten(const std::string& content, const TextLayout::Settings& settings, Vector2 room)
        {
            // The height of a single line does not count: cutting would make it no lower, and a
            // low place would be left with the "…" alone.
            const auto isInside = [room](const TextLayout& layout)
            { return layout.Size().X <= room.X && (layout.Lines().size() < 2 || layout.Size().Y <= room.Y); };
            TextLayout whole(content, settings);
            if (isInside(whole))
                return whole;
            const auto signs = FromUtf8(content);
            const auto begin = [&](size_t count) { return TextLayout(ToUtf8(signs.substr(0, count)) + "…", settings); };
            // Halves the gap between a count that fits and one that does not: of 10 signs it tries
            // 5, then 7 or 2. The count 0 is never tried, so at the least "…" comes back, even
            // where it has no room.
            size_t fits = 0, tooMany = signs.size();
            while (tooMany - fits > 1)
            {
                const auto middle = (fits + tooMany) / 2;
                (isInside(begin(middle)) ? fits : tooMany) = middle;
            }
            return begin(fits);
        }
    }

    Text::Text()
    {
        Color = AsStyled;
        TakesTouches = false;
    }

    void Text::OnWake()
    {
        Graphic::OnWake();
        const auto& style = Theme::Current().TextOf(Style);
        // Only what is still unset is filled, so a copy of a text that is awake does not take the
        // style twice. An opacity given before scales the style's: 0.5 on 0.8 gives 0.4.
        if (!Font)
            Font = style.Font;
        if (Color.R == AsStyled.R)
            Color = {style.Color.R, style.Color.G, style.Color.B, style.Color.A * Color.A};
        const auto* canvas = Area().Canvas();
        if (Size <= 0)
            Size = style.Size * (canvas ? canvas->ThemeScale() : 1);
    }

    // Size must be known by now: 20 gives a least size of 15, but a 0 that still waits for the
    // style gives 0.
    void Text::FitInto(int lines)
    {
        constexpr float Smallest = 0.75f;
        IsFitted = true;
        Breaks = lines > 1;
        LeastSize = Size * Smallest;
    }

    TextLayout::Settings Text::Settings(float width) const
    {
        const auto& font = Font ? Font : Theme::Current().TextOf(Style).Font; // it may be measured before it wakes
        return {font, Size, IsBold, HasTags, Breaks ? width : 0, LineHeight, Align};
    }

    int Text::SignCount() const
    {
        return Layout().Count();
    }

    Vector2 Text::PreferredSize(float width) const
    {
        const auto settings = Settings(width);
        // This store is apart from Layout's, as other widths than the area's may be asked for, and
        // each would undo the other's work.
        if (settings != measuredSettings_ || Content != measuredContent_)
        {
            measured_ = TextLayout(Content, settings).Size();
            measuredContent_ = Content;
            measuredSettings_ = settings;
        }
        return measured_;
    }

    // The largest size at which everything is inside and no word is broken.
    float Text::FittedSize() const
    {
        constexpr float Exactly = 0.25f;
        const Vector2 room = Area().Size();
        // With a line end for every blank and no width to break at, the second layout is as wide
        // as the longest word. A word wider than the room thus counts as not fitting, even if
        // breaking it would help.
        auto settings = Settings(room.X), wordByWord = Settings(0);
        std::string words = Breaks ? Content : "";
        std::ranges::replace(words, ' ', '\n');
        const auto fitsAt = [&](float size)
        {
            settings.Size = wordByWord.Size = size;
            const Vector2 needed = TextLayout(Content, settings).Size();
            return needed.X <= room.X && needed.Y <= room.Y &&
                   (words.empty() || TextLayout(words, wordByWord).Size().X <= room.X);
        };
        if (fitsAt(Size))
            return Size;
        // From 15 to 20 this takes five tries. The least size itself is never tried and may come
        // back although the text is too large for it; Layout then cuts a text without tags.
        float fits = std::min(LeastSize, Size), tooLarge = Size;
        while (tooLarge - fits > Exactly)
        {
            const float middle = (fits + tooLarge) / 2;
            (fitsAt(middle) ? fits : tooLarge) = middle;
        }
        return fits;
    }

    const TextLayout& Text::Layout() const
    {
        auto settings = Settings(Area().Width());
        const Vector2 room = IsFitted ? Area().Size() : Vector2{};
        const float least = IsFitted ? LeastSize : 0;
        if (settings == laidSettings_ && room == laidRoom_ && least == laidLeast_ && Content == laidContent_)
            return layout_;
        // The wanted size is remembered, not the fitted one that is set below; otherwise a text
        // that had to shrink would be laid out again on every call.
        laidSettings_ = settings;
        laidContent_ = Content;
        laidRoom_ = room;
        laidLeast_ = least;
        if (IsFitted)
            settings.Size = FittedSize();
        // What a player has written may be longer than any place for it.
        return layout_ = IsFitted && !HasTags ? Shorten(Content, settings, room) : TextLayout(Content, settings);
    }

    Vector2 Text::LayoutOrigin() const
    {
        const Rect area = Area().Local();
        // Up is positive, so the rest is taken off the top: in an area 100 high, a layout 40 high
        // in the middle begins 30 below the top.
        const float rest = area.Height - Layout().Size().Y;
        const float x = Align == EAlign::Start ? 0 : Align == EAlign::Middle ? 0.5f : 1;
        const float y = Upright == EAlign::Start ? 0 : Upright == EAlign::Middle ? 0.5f : 1;
        return {area.X + area.Width * x, area.Top() - rest * y};
    }

    void Text::Paint(const Layer& layer) const
    {
        const float scale = layer.ToPixels.Direction(Vector3::Up).Length();
        if (Content.empty() || scale <= 0)
            return;
        // While it grows or shrinks, the pictures of its glyphs are stretched; at rest they are drawn anew.
        if (scale == drawnScale_ || std::abs(scale / signScale_ - 1) > 0.5f)
            signScale_ = scale;
        // Pictures are made anew once two calls in a row find the same scale. A change of more
        // than half does not wait for that: pictures made for 2 last until the scale passes 3 or
        // falls below 1.
        drawnScale_ = scale;

        const auto& layout = Layout();
        const Vector2 origin = LayoutOrigin();
        const Matrix& matrix = layer.ToPixels;
        const bool isCrisp = signScale_ == scale && matrix.At(1, 0) == 0 && matrix.At(0, 1) == 0 &&
                             matrix.At(0, 0) > 0 && std::abs(matrix.At(0, 0) - matrix.At(1, 1)) < scale * 0.001f;
        constexpr float Parts = FontFace::Parts, Page = TextureAtlas::PageSize;
        const float largest = layer.OutlineWidth > 0 ? LargestOutlined : LargestSign;
        for (const auto& sign : layout.Signs())
        {
            if (VisibleSigns >= 0 && sign.Index >= VisibleSigns)
                continue;
            const Vector2 pen = origin + sign.At;
            const Vector2 pixel = matrix.Point({pen.X, pen.Y, 0}).XY();
            // A sign of size 40 at 32 pixels a unit would need 1280 pixels. Here drawn becomes
            // 25.6, the picture gets 1024, and the matrix stretches it.
            const float drawn = std::min(signScale_, largest / sign.Size);
            const bool isUpright = isCrisp && drawn == signScale_;
            const int size = std::max(1, ToIntHalfEven(sign.Size * drawn * Parts));
            const int outline = layer.OutlineWidth > 0 ? std::max(1, ToIntHalfEven(layer.OutlineWidth * drawn)) : 0;
            // Glyphs stand on whole pixels, and between them on parts of one.
            const int place = isUpright ? ToIntHalfEven((pixel.X - std::floor(pixel.X)) * Parts) : 0;
            // When the fraction rounds up, place is equal to Parts: the remainder asks for the
            // picture at 0, and the division in corner moves it one pixel on.
            const auto& picture = sign.Face->PictureOf(sign.Glyph, size, place % FontFace::Parts, outline);
            if (!picture.Place.On)
                continue;

            const auto color = Painter::Pack(layer.IsItself && sign.Look->Color
                                                 ? sign.Look->Color->WithAlpha(sign.Look->Color->A * layer.Color.A)
                                                 : layer.Color);
            const RectInt& on = picture.Place.Area;
            const auto corner = [&](float x, float y)
            {
                const Vector2 from = picture.Corner + picture.Size * Vector2{x, y};
                const Vector2 at = isUpright
                                       ? Vector2{std::floor(pixel.X) + static_cast<float>(place / FontFace::Parts),
                                                 std::round(pixel.Y)} +
                                             from
                                       : matrix.Point({pen.X + from.X / drawn, pen.Y + from.Y / drawn, 0}).XY();
                return Painter::Corner{at,
                                       {(static_cast<float>(on.X) + x * static_cast<float>(on.Width)) / Page,
                                        (static_cast<float>(on.Y) + y * static_cast<float>(on.Height)) / Page},
                                       color};
            };
            const Painter::Corner corners[] = {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)};
            layer.On.To.Add(corners, picture.Place.On, Material.get());
        }
    }
}
