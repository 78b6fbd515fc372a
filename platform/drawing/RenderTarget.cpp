/*
 * Draws into a texture through a framebuffer object and reads the drawn pixels back. The
 * constructor ties the colour texture, and a depth and stencil texture if wanted, to the
 * framebuffer. Use binds it for a scope, and Read goes through Use so that ReadPresent finds this
 * target's pixels. Whatever binds a framebuffer here puts back the earlier draw binding, so these
 * calls can stand in the middle of other drawing.
 */
#include "platform/drawing/RenderTarget.h"

#include <algorithm>

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    RenderTarget::RenderTarget(int width, int height, bool hasDepth)
        : picture_(MakeRef<Texture>(width, height, Texture::Settings{.SmallerSizes = 0}))
    {
        GLint before = 0;
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
        glGenFramebuffers(1, &frame_);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture_->Handle(), 0);
        if (hasDepth)
        {
            glGenTextures(1, &depth_);
            glBindTexture(GL_TEXTURE_2D, depth_);
            glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH24_STENCIL8, width, height);
            // GLES 3 can't filter depth values linearly, so a shader that samples this texture
            // needs nearest in both directions.
            for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
                glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, depth_, 0);
        }
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    }

    RenderTarget::~RenderTarget()
    {
        glDeleteFramebuffers(1, &frame_);
        if (depth_)
            glDeleteTextures(1, &depth_);
    }

    RenderTarget::Use::Use(const RenderTarget& target)
    {
        // Both are saved before anything changes, so one Use can live inside another as long as
        // they end in reverse order.
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before_);
        glGetIntegerv(GL_VIEWPORT, viewport_);
        glBindFramebuffer(GL_FRAMEBUFFER, target.frame_);
        glViewport(0, 0, target.Width(), target.Height());
    }

    RenderTarget::Use::~Use()
    {
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before_));
        glViewport(viewport_[0], viewport_[1], viewport_[2], viewport_[3]);
    }

    void RenderTarget::CopyPresent(const RectInt& area)
    {
        GLint present = 0;
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &present);
        // Only the draw binding moves: the blit still reads from the framebuffer bound for
        // reading, and area is scaled to the whole target.
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame_);
        glBlitFramebuffer(area.X, area.Y, area.Right(), area.Top(), 0, 0, Width(), Height(), GL_COLOR_BUFFER_BIT,
                          GL_LINEAR);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<GLuint>(present));
    }

    Picture RenderTarget::Read() const
    {
        const Use use(*this);
        auto picture = ReadPresent(Width(), Height());
        // Pictures keep their colours apart from their opacity; targets have them multiplied.
        for (size_t at = 0; at < picture.Pixels.size(); at += 4)
            for (size_t part = 0; const unsigned alpha = picture.Pixels[at + 3]; ++part)
            {
                // The loop's condition ends it at once for alpha 0, where the division would fail.
                // With alpha 128 a stored 64 becomes (64 * 255 + 64) / 128 = 128; half of alpha is
                // added to round.
                if (part == 3 || alpha == 255)
                    break;
                auto& value = picture.Pixels[at + part];
                value = static_cast<uint8_t>(std::min(255u, (value * 255 + alpha / 2) / alpha));
            }
        return picture;
    }

    Picture RenderTarget::ReadPresent(int width, int height)
    {
        Platform::Picture picture{width, height, {}};
        const size_t row = static_cast<size_t>(width) * 4;
        picture.Pixels.resize(row * static_cast<size_t>(height));
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels.data());
        // The GPU answers the lowest row first.
        for (size_t top = 0, bottom = static_cast<size_t>(height) - 1; top < bottom; ++top, --bottom)
            std::swap_ranges(&picture.Pixels[top * row], &picture.Pixels[top * row] + row,
                             &picture.Pixels[bottom * row]);
        return picture;
    }
}
