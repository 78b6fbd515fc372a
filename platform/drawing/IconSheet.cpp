/*
 * Makes a font face out of a picture that holds icons in a grid of square cells. LoadSheet reads
 * the PNG and checks the column count, and the constructor notes once which cells hold anything,
 * so that Has need not look at pixels. Shape turns signs into cell numbers, and Draw scales the
 * cell of such a number to the wanted size. Of the sheet's pixels just the alpha counts: the drawn
 * icons are white.
 */
#include "platform/drawing/Font.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The mean of what a small pixel covers of the large cell.
        uint8_t Cover(const Picture& sheet, float left, float top, float side)
        {
            // Each pixel of the sheet counts by the area that the square covers of it. With left
            // 1.5 and side 2, the columns 1, 2 and 3 count with widths 0.5, 1 and 0.5. There is no
            // test for negative places, so left and top must be at least 0.
            const float right = left + side, bottom = top + side;
            float sum = 0;
            for (int y = static_cast<int>(top); static_cast<float>(y) < bottom; ++y)
                for (int x = static_cast<int>(left); static_cast<float>(x) < right; ++x)
                {
                    const float width =
                        std::min(right, static_cast<float>(x + 1)) - std::max(left, static_cast<float>(x));
                    const float height =
                        std::min(bottom, static_cast<float>(y + 1)) - std::max(top, static_cast<float>(y));
                    // Pixels beyond the right or lower edge add nothing but still count in the
                    // area below, so they act as clear ones.
                    if (x < sheet.Width && y < sheet.Height)
                        sum += width * height * sheet.Pixels[static_cast<size_t>(y * sheet.Width + x) * 4 + 3];
                }
            return static_cast<uint8_t>(std::min(255.0f, sum / (side * side) + 0.5f));
        }

        class IconSheet final : public FontFace
        {
        public:
            // cell_ is worked out from the member sheet_, not from the moved parameter, so sheet_
            // must stay declared before it. columns must be from 1 to the sheet's width, or one of
            // the divisions is by zero.
            IconSheet(Picture sheet, char32_t first, int columns)
                : sheet_(std::move(sheet)), first_(first), columns_(columns), cell_(sheet_.Width / columns)
            {
                // A last row that is cut short is left out: a height of 100 with cells of 32 gives
                // 3 rows.
                const int count = columns * (sheet_.Height / cell_);
                for (int i = 0; i < count; ++i)
                    hasIcon_.push_back(!IsEmpty(i));
            }

            bool Has(char32_t sign) const override
            {
                // A sign before first_ wraps round to a huge unsigned number, so the one
                // comparison with the size rejects signs on both sides of the sheet.
                const size_t number = NumberOf(sign);
                return number < hasIcon_.size() && hasIcon_[number];
            }

            std::vector<Glyph> Shape(std::u32string_view text) const override
            {
                std::vector<Glyph> glyphs;
                // Signs without an icon get a glyph too; Has is what tells them apart. The size
                // before the push is the index of the sign in the text.
                for (const char32_t sign : text)
                    glyphs.push_back({NumberOf(sign), static_cast<int>(glyphs.size()), Width, {}});
                return glyphs;
            }

        protected:
            Drawn Draw(uint32_t number, int size, int place, int outline) const override
            {
                // size and place count in fractions of a pixel, Parts to the whole. For 20 pixels
                // the icon gets a side of 22; a cell of 64 then has a step of about 2.9 sheet
                // pixels for each drawn one.
                const float pixels = static_cast<float>(size) / Parts;
                const int side = std::max(1, static_cast<int>(std::lround(pixels * Width)));
                const float step = static_cast<float>(cell_) / static_cast<float>(side);
                const float shift = static_cast<float>(place) / Parts;
                // The one pixel more than the outline takes up the column into which an icon
                // spills when place moves it to the right by part of a pixel.
                const int margin = outline + 1;
                // At 20 pixels without an outline the last number is -4 - 1 = -5: the rounded 3.6
                // below, and the margin.
                Drawn drawn{{side + 2 * margin, side + 2 * margin, {}},
                            -margin,
                            static_cast<int>(std::lround(-Below * pixels)) - margin};
                const int column = static_cast<int>(number) % columns_, row = static_cast<int>(number) / columns_;
                std::vector<uint8_t> cover;
                for (int y = -margin; y < side + margin; ++y)
                    for (int x = -margin; x < side + margin; ++x)
                    {
                        const float left = (static_cast<float>(x) - shift) * step, top = static_cast<float>(y) * step;
                        // With a shift, the first column starts left of the cell by less than a
                        // step and must still be drawn, hence -step and not 0.
                        const bool isInside = y >= 0 && y < side && left > -step && left < static_cast<float>(cell_);
                        // Keeps the sample from starting in the neighbouring cell, or left of the
                        // sheet in the first column.
                        const float from = std::max(left, 0.0f);
                        cover.push_back(isInside ? Cover(sheet_, static_cast<float>(column * cell_) + from,
                                                         static_cast<float>(row * cell_) + top, step)
                                                 : 0);
                    }
                if (outline > 0)
                    cover = Thicken(cover, drawn.Signs.Width, outline);
                for (const uint8_t alpha : cover)
                    drawn.Signs.Pixels.insert(drawn.Signs.Pixels.end(), {255, 255, 255, alpha});
                return drawn;
            }

        private:
            static constexpr float Width = 1.1f; // icons stand a little higher than capitals
            static constexpr float Below = 0.18f;

            // The star and the crossing arrows of Unicode stand among the icons too: text fonts lack them.
            uint32_t NumberOf(char32_t sign) const
            {
                // With a first_ of U+E900 the star becomes U+EA2B and so number 299.
                return (sign == U'\u2605' ? U'\uea2b' : sign == U'\u2927' ? U'\ue950' : sign) - first_;
            }

            bool IsEmpty(int number) const
            {
                for (int y = 0; y < cell_; ++y)
                    for (int x = 0; x < cell_; ++x)
                    {
                        // With 8 columns and cells of 64, number 10 starts at row 64 and column
                        // 128.
                        const int row = number / columns_ * cell_ + y, column = number % columns_ * cell_ + x;
                        if (sheet_.Pixels[static_cast<size_t>(row * sheet_.Width + column) * 4 + 3])
                            return false;
                    }
                return true;
            }

            // The greatest cover within a circle.
            static std::vector<uint8_t> Thicken(const std::vector<uint8_t>& cover, int width, int radius)
            {
                // The result goes into a second list, as pixels that have already grown would
                // otherwise spread further. The width serves as the height too, so the picture
                // must be square, as Draw makes it.
                std::vector<uint8_t> thick(cover.size());
                for (int y = 0; y < width; ++y)
                    for (int x = 0; x < width; ++x)
                        for (int dy = -radius; dy <= radius; ++dy)
                            for (int dx = -radius; dx <= radius; ++dx)
                            {
                                const int fromX = x + dx, fromY = y + dy;
                                // A radius of 1 takes in the pixel and its four direct neighbours,
                                // but not the diagonal ones.
                                if (dx * dx + dy * dy > radius * radius || fromX < 0 || fromY < 0 || fromX >= width ||
                                    fromY >= width)
                                    continue;
                                auto& to = thick[static_cast<size_t>(y * width + x)];
                                to = std::max(to, cover[static_cast<size_t>(fromY * width + fromX)]);
                            }
                return thick;
            }

            Picture sheet_;
            // The sign of cell 0, at the top left; the numbers run on row by row.
            char32_t first_;
            int columns_;
            // The side of a cell, rounded down: 500 pixels in 16 columns give 31, and the last 4
            // pixels of each row stay unused.
            int cell_;
            std::vector<bool> hasIcon_;
        };
    }

    Result<Ref<FontFace>> Font::LoadSheet(const std::string& path, char32_t first, int columns)
    {
        auto sheet = Picture::LoadPng(path);
        if (!sheet)
            return Failure{sheet.Error()};
        // Ensures that a cell is at least one pixel wide before the constructor divides by it.
        if (sheet->Width < columns || columns < 1)
            return Failure{path + ": too small for its icons"};
        return Ref<FontFace>(MakeRef<IconSheet>(std::move(*sheet), first, columns));
    }
}
