#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "base/Result.h"
#include "platform/drawing/TextureAtlas.h"
#include "platform/maths/Rect.h"

namespace Trelvane::Platform
{
    // One picture of a glyph as it goes to the screen.
    struct GlyphPicture
    {
        TextureAtlas::Place Place; // nothing for a blank
        Vector2 Corner;            // the lower left one, in pixels from the pen
        Vector2 Size;
    };

    // Where glyphs come from: a font file or a sheet of icons.
    class FontFace
    {
    public:
        // A glyph of a shaped text. All lengths are shares of the font's size.
        struct Glyph
        {
            uint32_t Number = 0;
            int From = 0; // index of its first character in the text
            float Advance = 0;
            Vector2 Offset;
        };

        static constexpr int Parts = 4; // of a pixel: sizes and places of pictures are counted in them

        virtual ~FontFace() = default;

        virtual bool Has(char32_t sign) const = 0;
        virtual std::vector<Glyph> Shape(std::u32string_view text) const = 0;

        float Ascent() const { return ascent_; }
        float Descent() const { return descent_; } // below the line, positive

        // A glyph as it goes to the screen, drawn once for each size, place within its first pixel (both in parts)
        // and width of an outline (in pixels; 0 is the glyph itself).
        const GlyphPicture& PictureOf(uint32_t glyph, int size, int place, int outline) const;

        // Of all faces, when they were for another size of the screen.
        static void ForgetPictures() { ++timesForgotten_; }

    protected:
        struct Drawn
        {
            Picture Signs; // white, as opaque as the glyph covers each pixel
            int Left = 0;  // of the pen
            int Bottom = 0;
        };
        virtual Drawn Draw(uint32_t glyph, int size, int place, int outline) const = 0;

        float ascent_ = 0.8f;
        float descent_ = 0.2f;

    private:
        static inline int timesForgotten_ = 0;
        mutable int forgotten_ = 0; // the times that this face has followed
        mutable std::unordered_map<uint64_t, GlyphPicture> pictures_;
    };

    // What a text is written in: a face, a bold one, and others for the glyphs that they lack.
    struct Font
    {
        std::string Name;
        Ref<FontFace> Regular;
        Ref<FontFace> Bold;
        std::vector<Ref<FontFace>> Others;

        // The first face that has the glyph; the regular one draws a box for a glyph that none has.
        const FontFace& FaceOf(char32_t sign, bool isBold) const;

        static Result<Ref<FontFace>> Load(const std::string& path);

        // A picture with glyphs in equal cells, row by row from the top left, the first one for the given character.
        static Result<Ref<FontFace>> LoadSheet(const std::string& path, char32_t first, int columns);
    };
}
