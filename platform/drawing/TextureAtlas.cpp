/*
 * Packs pictures with margins onto large textures and takes the room back when the last copy of a
 * Place goes. Put tries the living pages in turn, and makes a new one when none has room. A Place
 * holds a Room and the Room holds its Page, while the atlas keeps weak pointers only, so a page
 * and its texture end with the last picture on it.
 */
#include "platform/drawing/TextureAtlas.h"

#include "platform/drawing/Texture.h"

namespace Trelvane::Platform
{
    struct TextureAtlas::Page
    {
        explicit Page(int smallerSizes) : Picture(PageSize, PageSize, {.SmallerSizes = smallerSizes}) {}

        Texture Picture;
        RectPacker Packer{PageSize, PageSize};
    };

    TextureAtlas::Room::~Room()
    {
        // The page is still alive here, since page_ lets go of it only after this body has run.
        page_->Packer.Release(whole_);
    }

    namespace
    {
        // The picture with a margin that repeats its edges, so that blending at an edge meets its own colour.
        Picture Widened(const Picture& picture, const RectInt& whole, int margin)
        {
            Picture wide{whole.Width, whole.Height, {}};
            wide.Pixels.resize(static_cast<size_t>(whole.Width) * static_cast<size_t>(whole.Height) * 4);
            auto* to = reinterpret_cast<uint32_t*>(wide.Pixels.data());
            const auto* from = reinterpret_cast<const uint32_t*>(picture.Pixels.data());
            // With a margin of 4, a picture 5 high gets 16 rows: rows 0 to 7 repeat its top row, 8
            // to 11 hold the rest, and 12 to 15 repeat its lowest.
            for (int row = 0; row < whole.Height; ++row)
            {
                // The picture lies `margin` above the lower edge; rows are stored from the top.
                const int fromRow =
                    std::clamp(row - (whole.Height - margin - picture.Height), 0, picture.Height - 1) * picture.Width;
                for (int column = 0; column < whole.Width; ++column)
                    *to++ = from[fromRow + std::clamp(column - margin, 0, picture.Width - 1)];
            }
            return wide;
        }
    }

    // Every picture starts and ends at a pixel of the smallest size.
    int TextureAtlas::WithMargin(int length) const
    {
        // One pixel of the smallest size covers step by step pixels. With smallerSizes_ at 2, step
        // is 4, and a length of 5 becomes (5 + 8 + 3) / 4 * 4 = 16.
        const int step = 1 << smallerSizes_;
        return (length + 2 * step + step - 1) / step * step;
    }

    bool TextureAtlas::Fits(const Picture& picture) const
    {
        return WithMargin(picture.Width) <= PageSize && WithMargin(picture.Height) <= PageSize;
    }

    TextureAtlas::Place TextureAtlas::Put(const Picture& picture)
    {
        const int step = 1 << smallerSizes_;
        const int width = WithMargin(picture.Width), height = WithMargin(picture.Height);

        // Pages that have ended go first, because the loop uses what lock returns without asking
        // whether it is null.
        std::erase_if(pages_, [](const auto& page) { return page.expired(); });
        std::shared_ptr<Page> page;
        std::optional<RectInt> whole;
        for (size_t at = 0; at < pages_.size() && !whole; ++at)
        {
            page = pages_[at].lock();
            whole = page->Packer.Place(width, height);
        }
        if (!whole)
        {
            page = std::make_shared<Page>(smallerSizes_);
            pages_.push_back(page);
            whole = page->Packer.Place(width, height);
            if (!whole)
                throw std::logic_error("a picture is larger than the page that it should share");
        }
        page->Picture.Write(whole->X, whole->Y, Widened(picture, *whole, step));
        return {std::make_shared<const Room>(page, *whole),
                &page->Picture,
                {whole->X + step, whole->Y + step, picture.Width, picture.Height}};
    }
}
