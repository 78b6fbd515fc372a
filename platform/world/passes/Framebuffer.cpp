/*
 * Gives a camera a surface to draw on, with several samples for each pixel if asked for, and turns
 * the result into a picture that can be read. Begin binds the surface and Develop ends the
 * drawing. With more than one sample the drawing goes to separate buffers that Develop resolves
 * into picture_; otherwise picture_ is drawn on directly, and frame_ tells the two cases apart.
 */
#include "platform/world/passes/Framebuffer.h"

#include <algorithm>

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    Framebuffer::Framebuffer(int width, int height, int samples) : picture_(width, height), samples_(samples)
    {
        if (samples <= 1)
            return;
        GLint most = 1;
        glGetIntegerv(GL_MAX_SAMPLES, &most);
        glGenFramebuffers(1, &frame_);
        glGenRenderbuffers(2, buffers_);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_);
        constexpr std::pair<GLenum, GLenum> Kinds[] = {{GL_RGBA8, GL_COLOR_ATTACHMENT0},
                                                       {GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT}};
        for (size_t i = 0; i < 2; ++i)
        {
            glBindRenderbuffer(GL_RENDERBUFFER, buffers_[i]);
            // More samples than the device offers would be an error, so 8 asked where 4 are
            // possible become 4.
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, most), Kinds[i].first, width, height);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, Kinds[i].second, GL_RENDERBUFFER, buffers_[i]);
        }
    }

    Framebuffer::~Framebuffer()
    {
        if (!frame_)
            return;
        glDeleteFramebuffers(1, &frame_);
        glDeleteRenderbuffers(2, buffers_);
    }

    void Framebuffer::Begin() const
    {
        glBindFramebuffer(GL_FRAMEBUFFER, frame_ ? frame_ : picture_.Frame());
        glViewport(0, 0, picture_.Width(), picture_.Height());
    }

    // Without separate buffers nothing is bound here, so the surface from Begin must still be
    // bound.
    const RenderTarget& Framebuffer::Develop(bool keepsDepth) const
    {
        if (frame_)
        {
            const int width = picture_.Width(), height = picture_.Height();
            glBindFramebuffer(GL_READ_FRAMEBUFFER, frame_);
            glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture_.Frame());
            // Resolving samples needs equal rectangles on both sides, and depth can only be copied
            // with GL_NEAREST.
            glBlitFramebuffer(0, 0, width, height, 0, 0, width, height,
                              GL_COLOR_BUFFER_BIT | (keepsDepth ? GL_DEPTH_BUFFER_BIT : 0), GL_NEAREST);
            glBindFramebuffer(GL_FRAMEBUFFER, picture_.Frame());
        }
        constexpr GLenum Depth = GL_DEPTH_STENCIL_ATTACHMENT;
        // The depth of the returned picture is undefined after this, so whoever reads it later
        // must ask to keep it.
        if (!keepsDepth) // the GPU of a phone then never writes it to memory
            glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &Depth);
        return picture_;
    }
}
