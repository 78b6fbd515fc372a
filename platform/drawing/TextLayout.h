#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Enum.h"
#include "platform/drawing/Font.h"
#include "platform/drawing/RichText.h"

namespace Trelvane::Platform
{
    ENUM(EAlign, int, Start, Middle, End)

    // A text set in lines: where each of its glyphs stands. Lengths are in the units of the size. The lines start,
    // have their middle or end at x = 0, as they are aligned; they go down from y = 0.
    class TextLayout
    {
    public:
        struct Settings
        {
            Ref<Platform::Font> Font;
            float Size = 20;
            bool IsBold = false;
            bool HasTags = true;
            float Width = 0;      // lines break before it; 0 or less never
            float LineHeight = 1; // times the font's own
            EAlign Align = EAlign::Start;

            bool operator==(const Settings&) const = default;
        };

        struct Sign
        {
            const FontFace* Face;
            uint32_t Glyph;
            float Size;
            Vector2 At; // of the pen, on the line
            float Advance;
            int Index; // of the character
            const RichText::Look* Look;
        };

        struct Line
        {
            int From; // indices of characters
            int To;
            float Top;
            float Base;
            float Bottom;
            float Left;
            float Right;
        };

        TextLayout() = default;
        TextLayout(TextLayout&&) = default; // its glyphs know places inside: no copies
        TextLayout& operator=(TextLayout&&) = default;
        TextLayout(std::string_view text, const Settings& settings);

        const std::vector<Sign>& Signs() const { return signs_; }
        const std::vector<Line>& Lines() const { return lines_; }
        Vector2 Size() const { return size_; }                             // of what is written
        int Count() const { return static_cast<int>(text_.Signs.size()); } // of characters, tags aside

        // For a writing mark: where the character of that index begins, and which one begins nearest to a point.
        Vector2 PlaceOf(int index) const;
        int IndexAt(Vector2 point) const;

    private:
        struct Piece;
        std::vector<Piece> Shape(const Settings& settings, int from, int to) const;
        void AddParagraph(const Settings& settings, int from, int to);
        void AddLine(const Settings& settings, std::span<const Piece> pieces, int from, int to);

        RichText text_;
        std::vector<Sign> signs_;
        std::vector<Line> lines_;
        Vector2 size_;
    };
}
