/*
 * Reads font files with two libraries: HarfBuzz turns text into numbered glyphs with positions,
 * and FreeType draws a glyph of that number into pixels. Font::Load opens the file and hands it to
 * a FontFile. Its Shape works without regard to size, while Draw gets size, place and outline and
 * is reached through PictureOf in the base class.
 */
#include <filesystem>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H
#include FT_GLYPH_H
#include <hb.h>

#include "platform/drawing/Font.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr FT_Pos Pixel = 64; // FreeType counts parts of a pixel

        FT_Library Library()
        {
            // One library for all faces, made at the first call.
            static const std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)> library(
                []
                {
                    FT_Library made = nullptr;
                    FT_Init_FreeType(&made);
                    return made;
                }(),
                &FT_Done_FreeType);
            return library.get();
        }

        Picture FromCoverage(const FT_Bitmap& bitmap)
        {
            Picture picture{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), {}};
            picture.Pixels.reserve(size_t{bitmap.width} * bitmap.rows * 4);
            for (unsigned row = 0; row < bitmap.rows; ++row)
                for (unsigned column = 0; column < bitmap.width; ++column)
                {
                    // The pitch is the distance between rows in bytes and may exceed the width, so
                    // the rows cannot be read as one run.
                    const uint8_t cover = bitmap.buffer[static_cast<ptrdiff_t>(row) * bitmap.pitch + column];
                    picture.Pixels.insert(picture.Pixels.end(), {255, 255, 255, cover});
                }
            return picture;
        }

        class FontFile final : public FontFace
        {
        public:
            FontFile(FT_Face face, const std::string& path) : face_(face, &FT_Done_Face)
            {
                unit_ = static_cast<float>(face->units_per_EM);
                ascent_ = static_cast<float>(face->ascender) / unit_;
                // FreeType gives depths below the line as negative: -200 in 1000 units becomes
                // 0.2.
                descent_ = static_cast<float>(-face->descender) / unit_;
                // Texts are measured in the font's own units, so that they break alike at every size.
                const std::unique_ptr<hb_blob_t, Destroy> file(hb_blob_create_from_file(path.c_str()));
                // Face 0 of the file, as in Load: the glyph numbers found by shaping go to
                // FreeType, so both have to read the same face.
                const std::unique_ptr<hb_face_t, Destroy> shapes(hb_face_create(file.get(), 0));
                // The font keeps its face alive and the face its file, so the two local owners may
                // let go.
                shaper_.reset(hb_font_create(shapes.get()));
                hb_font_set_scale(shaper_.get(), face->units_per_EM, face->units_per_EM);
            }

            // Number 0 stands for a missing glyph.
            bool Has(char32_t sign) const override { return FT_Get_Char_Index(face_.get(), sign) != 0; }

            std::vector<Glyph> Shape(std::u32string_view text) const override
            {
                // The buffer is reused. This also forgets the direction and script of the last
                // text, which are guessed anew below.
                hb_buffer_clear_contents(buffer_.get());
                const auto length = static_cast<int>(text.size());
                hb_buffer_add_utf32(buffer_.get(), reinterpret_cast<const uint32_t*>(text.data()), length, 0, length);
                hb_buffer_guess_segment_properties(buffer_.get());
                // Numbers in a column line up; ligatures would hide where one glyph ends and the next begins.
                static const hb_feature_t Features[] = {{HB_TAG('t', 'n', 'u', 'm'), 1, 0, UINT32_MAX},
                                                        {HB_TAG('l', 'i', 'g', 'a'), 0, 0, UINT32_MAX}};
                hb_shape(shaper_.get(), buffer_.get(), Features, 2);

                unsigned count = 0;
                const auto* infos = hb_buffer_get_glyph_infos(buffer_.get(), &count);
                const auto* places = hb_buffer_get_glyph_positions(buffer_.get(), &count);
                std::vector<Glyph> glyphs(count);
                // After shaping, codepoint holds the number of a glyph, not a character. Text from
                // right to left comes in the order it is seen, so From may fall from one glyph to
                // the next.
                for (unsigned i = 0; i < count; ++i)
                    glyphs[i] = {infos[i].codepoint,
                                 static_cast<int>(infos[i].cluster),
                                 static_cast<float>(places[i].x_advance) / unit_,
                                 {static_cast<float>(places[i].x_offset) / unit_,
                                  static_cast<float>(places[i].y_offset) / unit_}};
                return glyphs;
            }

        protected:
            Drawn Draw(uint32_t number, int size, int place, int outline) const override
            {
                FT_Face face = face_.get();
                // Without a resolution a point is a pixel. A size of 50 means 12.5 pixels: 64 * 50
                // / 4 = 800, which is 12.5 * 64. Multiplying first keeps the fraction.
                FT_Set_Char_Size(face, 0, Pixel * size / Parts, 0, 0);
                // Light hinting sharpens lines that lie, and leaves widths alone.
                const auto failed = FT_Load_Glyph(face, number, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP);
                FT_Glyph glyph = nullptr;
                // FT_Get_Glyph makes a copy that this method has to free. After a failure there is
                // none, and PictureOf remembers the empty result as a blank.
                if (failed || FT_Get_Glyph(face->glyph, &glyph))
                    return {};
                if (outline > 0)
                {
                    FT_Stroker stroker = nullptr;
                    FT_Stroker_New(Library(), &stroker);
                    FT_Stroker_Set(stroker, outline * Pixel, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
                    // Takes the outer border alone, so that the filled shape covers the glyph and
                    // the outline around it. The last argument frees the glyph that is replaced.
                    FT_Glyph_StrokeBorder(&glyph, stroker, 0, 1);
                    FT_Stroker_Done(stroker);
                }
                // A place of 1 moves the glyph by 16 of 64 parts, a quarter of a pixel.
                FT_Vector shift{Pixel * place / Parts, 0};
                Drawn drawn;
                // On success the bitmap takes the place of the outline, which is freed; on failure
                // the glyph stays as it was. Either way one FT_Done_Glyph is due.
                if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, 1))
                {
                    const auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(glyph);
                    // FreeType's top is the upper edge above the line: 10 with 12 rows gives a
                    // Bottom of -2.
                    drawn = {FromCoverage(bitmap->bitmap), bitmap->left,
                             bitmap->top - static_cast<int>(bitmap->bitmap.rows)};
                }
                FT_Done_Glyph(glyph);
                return drawn;
            }

        private:
            struct Destroy
            {
                void operator()(hb_blob_t* blob) const { hb_blob_destroy(blob); }
                void operator()(hb_face_t* face) const { hb_face_destroy(face); }
                void operator()(hb_font_t* font) const { hb_font_destroy(font); }
                void operator()(hb_buffer_t* buffer) const { hb_buffer_destroy(buffer); }
            };

            std::unique_ptr<FT_FaceRec_, decltype(&FT_Done_Face)> face_;
            std::unique_ptr<hb_font_t, Destroy> shaper_;
            std::unique_ptr<hb_buffer_t, Destroy> buffer_{hb_buffer_create()};
            float unit_ = 1000;
        };
    }

    Result<Ref<FontFace>> Font::Load(const std::string& path)
    {
        FT_Face face = nullptr;
        // FreeType returns 0 for success, so anything else becomes a Failure and no FontFile is
        // made.
        if (FT_New_Face(Library(), path.c_str(), 0, &face))
            return Failure{path + ": no such font"};
        return Ref<FontFace>(MakeRef<FontFile>(face, path));
    }
}
