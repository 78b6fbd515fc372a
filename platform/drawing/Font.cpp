/*
 * Turns glyphs into places in a texture atlas that all faces share, and picks the face for a
 * character. PictureOf remembers its results per face and asks the subclass's Draw only for what
 * it doesn't know yet.
 */
#include "platform/drawing/Font.h"

#include "platform/drawing/Texture.h"

namespace Trelvane::Platform
{
    namespace
    {
        TextureAtlas& Signs()
        {
            static TextureAtlas atlas(0);
            return atlas;
        }
    }

    const GlyphPicture& FontFace::PictureOf(uint32_t glyph, int size, int place, int outline) const
    {
        // A face compares its own count with the shared one, so ForgetPictures needs no list of
        // faces: each clears its pictures when it is next asked.
        if (std::exchange(forgotten_, timesForgotten_) != timesForgotten_)
            pictures_.clear();
        const uint64_t key = static_cast<uint64_t>(glyph) << 32 | static_cast<uint64_t>(size & 0xffff) << 16 |
                             static_cast<uint64_t>(outline & 0xff) << 8 | static_cast<uint64_t>(place & 0xff);
        const auto known = pictures_.find(key);
        if (known != pictures_.end())
            return known->second;

        // What is larger than a page is remembered as nothing to draw.
        GlyphPicture picture;
        // A size counts quarters of a pixel, hence Parts times the page's side.
        const auto drawn = size > Parts * TextureAtlas::PageSize ? Drawn() : Draw(glyph, size, place, outline);
        if (!drawn.Signs.Pixels.empty() && Signs().Fits(drawn.Signs))
        {
            picture.Place = Signs().Put(drawn.Signs);
            picture.Corner = {static_cast<float>(drawn.Left), static_cast<float>(drawn.Bottom)};
            picture.Size = {static_cast<float>(drawn.Signs.Width), static_cast<float>(drawn.Signs.Height)};
        }
        // A blank is stored too, so it isn't drawn again. A growing map doesn't move its values:
        // the reference holds until the pictures are cleared.
        return pictures_.emplace(key, std::move(picture)).first->second;
    }

    const FontFace& Font::FaceOf(char32_t sign, bool isBold) const
    {
        // Regular has to be set; Bold may be null.
        const auto& first = isBold && Bold ? *Bold : *Regular;
        if (first.Has(sign))
            return first;
        for (const auto& other : Others)
            if (other->Has(sign))
                return *other;
        return first;
    }
}
