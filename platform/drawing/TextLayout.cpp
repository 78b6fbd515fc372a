/*
 * Sets text in lines and finds places in them for a writing mark. The constructor parses the tags
 * and cuts the characters at newlines; AddParagraph has Shape turn such a stretch into glyphs and
 * breaks them by width, and AddLine gives a line its height and its glyphs their positions.
 * PlaceOf and IndexAt then only search lines_ and signs_. The signs point to looks inside text_
 * and to faces got from the font, and the layout keeps no hold on the font, so the faces must
 * outlive it.
 */
#include "platform/drawing/TextLayout.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Neither counts as blank in IsBlank, so no line breaks at them and their width isn't
        // dropped at a line's end.
        constexpr char32_t HardSpace = 0xa0;
        constexpr char32_t NarrowHardSpace = 0x202f;

        bool IsBlank(char32_t sign)
        {
            return sign == ' ' || sign == '\t' || sign == '\r';
        }

        // Whether a line may end after this character.
        bool MayBreakAfter(std::u32string_view text, size_t at)
        {
            const char32_t sign = text[at];
            const char32_t next = at + 1 < text.size() ? text[at + 1] : U' ';
            if (next == HardSpace || next == NarrowHardSpace || IsBlank(next))
                return false; // the last blank of several is the place
            // A hyphen counts only behind something visible: a line may break after the one in
            // "well-known", but not between the minus and the 5 of " -5".
            return IsBlank(sign) || (sign == '-' && at > 0 && !IsBlank(text[at - 1])) || sign == U'\u2014' ||
                   sign == U'\u200b';
        }
    }

    struct TextLayout::Piece
    {
        const FontFace* Face;
        FontFace::Glyph Glyph;
        float Size;
        const RichText::Look* Look;
        int Index;

        float Advance() const { return Glyph.Advance * Size; }
    };

    TextLayout::TextLayout(std::string_view text, const Settings& settings)
        : text_(RichText::Parse(text, settings.HasTags))
    {
        if (!settings.Font || !settings.Font->Regular)
            return;
        const int end = Count();
        // Runs up to and including end, so that an empty text, or one that ends in a newline, gets
        // an empty last line: "a\n" makes two lines. This is also why lines_.back() below has a
        // line to answer with.
        for (int from = 0; from <= end;)
        {
            const auto found = text_.Signs.find(U'\n', static_cast<size_t>(from));
            const int to = found == std::u32string::npos ? end : static_cast<int>(found);
            AddParagraph(settings, from, to);
            from = to + 1;
        }
        for (const auto& line : lines_)
            size_.X = std::max(size_.X, line.Right - line.Left);
        size_.Y = -lines_.back().Bottom;
    }

    std::vector<TextLayout::Piece> TextLayout::Shape(const Settings& settings, int from, int to) const
    {
        std::vector<Piece> pieces;
        const auto faceOf = [&](int index)
        {
            const auto at = static_cast<size_t>(index);
            const char32_t sign = text_.Signs[at];
            return &settings.Font->FaceOf(IsBlank(sign) ? U' ' : sign,
                                          settings.IsBold || text_.Looks[text_.LookOf[at]].IsBold);
        };
        for (int start = from; start < to;)
        {
            // A run has one face and one look.
            const auto* face = faceOf(start);
            const auto look = text_.LookOf[static_cast<size_t>(start)];
            int end = start + 1;
            while (end < to && text_.LookOf[static_cast<size_t>(end)] == look && faceOf(end) == face)
                ++end;
            std::u32string run = text_.Signs.substr(static_cast<size_t>(start), static_cast<size_t>(end - start));
            std::ranges::replace_if(run, IsBlank, U' ');
            const auto& known = text_.Looks[look];
            // glyph.From counts within the run; adding start makes it an index into the whole
            // text.
            for (const auto& glyph : face->Shape(run))
                pieces.push_back({face, glyph, known.Size.value_or(settings.Size), &known, start + glyph.From});
            start = end;
        }
        return pieces;
    }

    void TextLayout::AddParagraph(const Settings& settings, int from, int to)
    {
        const auto pieces = Shape(settings, from, to);
        size_t first = 0;                // of the present line
        std::optional<size_t> lastPlace; // after which it may end
        float width = 0;
        for (size_t i = 0; i < pieces.size(); ++i)
        {
            const auto index = static_cast<size_t>(pieces[i].Index);
            width += pieces[i].Advance();
            // Blanks may hang over the edge. The first glyph of a line is kept however wide it is,
            // so a line takes at least one and the loop gets on.
            if (settings.Width > 0 && width > settings.Width && i > first && !IsBlank(text_.Signs[index]))
            {
                const size_t next = lastPlace ? *lastPlace + 1 : i; // a word longer than the line is cut
                AddLine(settings, std::span(pieces).subspan(first, next - first), pieces[first].Index,
                        pieces[next].Index);
                first = next;
                lastPlace.reset();
                width = 0;
                // Glyphs after the break are measured again for the new line. With glyphs of 10
                // and a width of 50, "abc defg" overflows at e with 60; the line ends after the
                // blank, and counting starts anew at d.
                i = next - 1;
                continue;
            }
            if (MayBreakAfter(text_.Signs, index))
                lastPlace = i;
        }
        AddLine(settings, std::span(pieces).subspan(first), first < pieces.size() ? pieces[first].Index : from, to);
    }

    void TextLayout::AddLine(const Settings& settings, std::span<const Piece> pieces, int from, int to)
    {
        float ascent = 0, descent = 0, width = 0, whole = 0, indent = 0;
        for (const auto& piece : pieces)
        {
            ascent = std::max(ascent, piece.Face->Ascent() * piece.Size);
            descent = std::max(descent, piece.Face->Descent() * piece.Size);
            const bool isBlank = IsBlank(text_.Signs[static_cast<size_t>(piece.Index)]);
            // Blanks of 10 before a word of 40 make indent 10 and width 50; aligned to the middle,
            // left is then -30 and the word reaches from -20 to 20.
            if (!isBlank && width == 0)
                indent = whole;
            whole += piece.Advance();
            if (!isBlank)
                width = whole; // blanks at the end take no room
        }
        if (pieces.empty())
        {
            // An empty line has no glyph to measure, so the regular face at the text's own size
            // gives its height.
            ascent = settings.Font->Regular->Ascent() * settings.Size;
            descent = settings.Font->Regular->Descent() * settings.Size;
        }

        // In the middle stands what is seen of it.
        const float left = settings.Align == EAlign::Start    ? 0
                           : settings.Align == EAlign::Middle ? -(indent + width) / 2
                                                              : -width;
        const float top = lines_.empty() ? 0 : lines_.back().Bottom;
        const float height = (ascent + descent) * settings.LineHeight;
        // The spare height is halved above and below: ascent 16, descent 4 and LineHeight 1.5 give
        // a height of 30, so base lies 5 + 16 = 21 under top.
        const float base = top - (height - ascent - descent) / 2 - ascent;
        lines_.push_back({from, to, top, base, top - height, left, left + width});
        float pen = left;
        for (const auto& piece : pieces)
        {
            signs_.push_back({piece.Face, piece.Glyph.Number, piece.Size,
                              Vector2{pen, base} + piece.Glyph.Offset * piece.Size, piece.Advance(), piece.Index,
                              piece.Look});
            pen += piece.Advance();
        }
    }

    Vector2 TextLayout::PlaceOf(int index) const
    {
        if (lines_.empty())
            return {};
        const auto next = std::find_if(lines_.begin() + 1, lines_.end(), [&](const auto& l) { return l.From > index; });
        const auto line = next - 1;
        Vector2 place{line->Left, line->Base};
        for (const auto& sign : signs_)
            if (sign.Index >= line->From && sign.Index < line->To)
            {
                // An index inside a glyph of several characters lands at the next glyph. For a
                // newline or the end of the text none is found, and place stays behind the line's
                // last glyph.
                if (sign.Index >= index)
                    return {sign.At.X, line->Base};
                place.X = sign.At.X + sign.Advance;
            }
        return place;
    }

    int TextLayout::IndexAt(Vector2 point) const
    {
        if (lines_.empty())
            return 0;
        // The last line isn't tested, so a point below all the text falls to it.
        const auto line =
            std::find_if(lines_.begin(), lines_.end() - 1, [&](const auto& l) { return point.Y > l.Bottom; });
        // The middle of a glyph decides: with one at 10 that is 8 wide, x = 13 answers its index
        // and x = 14 goes on to the next.
        for (const auto& sign : signs_)
            if (sign.Index >= line->From && sign.Index < line->To && point.X < sign.At.X + sign.Advance / 2)
                return sign.Index;
        return line->To;
    }
}
