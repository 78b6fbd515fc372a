/*
 * Holds a picture in main memory until the GPU needs it, then uploads it and drops the copy.
 * Handle and Write both create the GL texture on demand, so they need a current GL context.
 * Writing only marks the smaller sizes as old, and Handle rebuilds them once, however many writes
 * came before. Shared takes another way: it puts a small picture that still waits on a page of the
 * common atlas, and this texture gets no handle for that.
 */
#include "platform/drawing/Texture.h"

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    namespace
    {
        // The GPU takes the lowest row first, and colours that are already multiplied by their opacity: only
        // those blend rightly where pixels mix.
        std::vector<uint8_t> ForTheCard(const Picture& picture)
        {
            std::vector<uint8_t> pixels(picture.Pixels.size());
            const size_t row = static_cast<size_t>(picture.Width) * 4;
            for (size_t y = 0; y < static_cast<size_t>(picture.Height); ++y)
            {
                const uint8_t* from = &picture.Pixels[(static_cast<size_t>(picture.Height) - 1 - y) * row];
                uint8_t* to = &pixels[y * row];
                for (size_t x = 0; x < row; x += 4)
                {
                    const unsigned alpha = from[x + 3];
                    // Adding 127 rounds to the nearest value: 201 at opacity 128 gives (25728 +
                    // 127) / 255 = 101, where plain division would give 100.
                    for (size_t part = 0; part < 3; ++part)
                        to[x + part] = static_cast<uint8_t>((from[x + part] * alpha + 127) / 255);
                    to[x + 3] = static_cast<uint8_t>(alpha);
                }
            }
            return pixels;
        }

        // With its margin, a side of 512 takes 520 pixels of the atlas page's 2048, so Put has no
        // reason to throw for such a picture.
        constexpr int LongestShared = 512;

        TextureAtlas& SharedPictures()
        {
            static TextureAtlas atlas(2);
            return atlas;
        }
    }

    Texture::Texture(Picture picture, Settings settings)
        : width_(picture.Width), height_(picture.Height), settings_(settings), waiting_(std::move(picture))
    {
    }

    Texture::Texture(int width, int height, Settings settings) : width_(width), height_(height), settings_(settings) {}

    Texture::~Texture()
    {
        // A texture that was never uploaded makes no GL call here, so it can go without a window.
        if (handle_)
            glDeleteTextures(1, &handle_);
    }

    void Texture::Create() const
    {
        glGenTextures(1, &handle_);
        glBindTexture(GL_TEXTURE_2D, handle_);
        const GLint edge = settings_.Repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, settings_.IsSmooth ? GL_LINEAR : GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                        !settings_.IsSmooth      ? GL_NEAREST
                        : settings_.SmallerSizes ? GL_LINEAR_MIPMAP_LINEAR
                                                 : GL_LINEAR);
        // GL counts a texture as complete only when it has the levels up to this limit, so the
        // limit must match what is built.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, settings_.SmallerSizes);
        // A texture without a picture is filled with zeros, because GL leaves the content
        // undefined when it gets no pixels.
        const auto pixels = waiting_.Pixels.empty()
                                ? std::vector<uint8_t>(static_cast<size_t>(width_) * static_cast<size_t>(height_) * 4)
                                : ForTheCard(waiting_);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        waiting_ = {};
        areSmallerOld_ = settings_.SmallerSizes > 0;
    }

    void Texture::Write(int x, int y, const Picture& part)
    {
        // The waiting picture must go up first: created later, it would cover the part written
        // here.
        if (!handle_)
            Create();
        glBindTexture(GL_TEXTURE_2D, handle_);
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.Width, part.Height, GL_RGBA, GL_UNSIGNED_BYTE,
                        ForTheCard(part).data());
        areSmallerOld_ = settings_.SmallerSizes > 0;
    }

    uint32_t Texture::Handle() const
    {
        if (!handle_)
            Create();
        if (areSmallerOld_)
        {
            glBindTexture(GL_TEXTURE_2D, handle_);
            glGenerateMipmap(GL_TEXTURE_2D);
            areSmallerOld_ = false;
        }
        return handle_;
    }

    Texture::Place Texture::Shared() const
    {
        // Repeating would run over the whole page instead of this picture, and the atlas page
        // blends, so neither kind can share. After an upload there are no pixels left to copy.
        const bool canShare = !handle_ && !waiting_.Pixels.empty() && settings_.IsSmooth && !settings_.Repeats &&
                              std::max(width_, height_) <= LongestShared;
        if (!shared_.On && canShare)
            shared_ = SharedPictures().Put(waiting_);
        if (!shared_.On)
            return {this, {0, 0}, {1, 1}};
        // Pixels become fractions of the page: an area at X 4 with a width of 512 gives a corner
        // of about 0.002 and a size of 0.25.
        constexpr float Page = TextureAtlas::PageSize;
        const RectInt& area = shared_.Area;
        return {shared_.On,
                {static_cast<float>(area.X) / Page, static_cast<float>(area.Y) / Page},
                {static_cast<float>(area.Width) / Page, static_cast<float>(area.Height) / Page}};
    }
}
