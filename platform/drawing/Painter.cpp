/*
 * Gathers convex shapes as triangles and sends them to OpenGL in batches, in the order of the
 * calls to Add. Add finds a slot for the texture, cuts the shape to the innermost clip if need be
 * and appends it; Flush uploads and draws the batch. A batch ends when the material changes, when
 * the slots are full, at the borders of masks and in End. Clips are polygons cut on the CPU, while
 * masks are levels in the stencil buffer, counted by masks_. Begin must come first, as it makes
 * the GL objects and resets clips and masks.
 */
#include "platform/drawing/Painter.h"

#include <GLES3/gl3.h>

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        const Texture& White()
        {
            static const Texture white(Picture{4, 4, std::vector<uint8_t>(64, 255)});
            return white;
        }

        // Positive when b points to the left of a, with y upwards: (1, 0) and (0, 1) give 1. CutAt
        // and PushClip rely on this sign.
        float Cross(Vector2 a, Vector2 b)
        {
            return a.X * b.Y - a.Y * b.X;
        }

        // Needs at least one corner; PushClip tests for that before it calls.
        Rect BoundsOf(std::span<const Vector2> corners)
        {
            Vector2 least = corners[0], greatest = corners[0];
            for (const auto& corner : corners)
            {
                least = {std::min(least.X, corner.X), std::min(least.Y, corner.Y)};
                greatest = {std::max(greatest.X, corner.X), std::max(greatest.Y, corner.Y)};
            }
            return {least.X, least.Y, greatest.X - least.X, greatest.Y - least.Y};
        }

        Painter::Corner Between(const Painter::Corner& a, const Painter::Corner& b, float fraction)
        {
            Painter::Corner middle{a.At + (b.At - a.At) * fraction, a.On + (b.On - a.On) * fraction, a.Color};
            if (a.Color != b.Color)
            {
                middle.Color = 0;
                for (int shift = 0; shift < 32; shift += 8)
                {
                    // Each of the four bytes is mixed by itself, so that none carries over into
                    // the next: 0 and 255 at a quarter of the way give 64.
                    const auto part = [&](uint32_t color) { return static_cast<float>(color >> shift & 255); };
                    middle.Color |= static_cast<uint32_t>(std::lround(Lerp(part(a.Color), part(b.Color), fraction)))
                                    << shift;
                }
            }
            return middle;
        }

        Vector2 Between(Vector2 a, Vector2 b, float fraction)
        {
            return a + (b - a) * fraction;
        }

        // The two overloads let CutAt work on corners with texture and colour as well as on the
        // bare points of a clip.
        Vector2 PlaceOf(const Painter::Corner& corner)
        {
            return corner.At;
        }

        Vector2 PlaceOf(Vector2 corner)
        {
            return corner;
        }

        // What of a convex shape lies to the left of the line from `from` to `to`.
        template <class Point>
        void CutAt(Vector2 from, Vector2 to, const std::vector<Point>& shape, std::vector<Point>& left)
        {
            // The result is emptied first, so it must be another list than the shape.
            left.clear();
            for (size_t i = 0; i < shape.size(); ++i)
            {
                const Point& a = shape[i];
                const Point& b = shape[(i + 1) % shape.size()];
                // Both values grow with the distance from the line, and the sign tells the side.
                const float sideA = Cross(to - from, PlaceOf(a) - from), sideB = Cross(to - from, PlaceOf(b) - from);
                if (sideA >= 0)
                    left.push_back(a);
                // Just a true change of side adds a corner; one that lies on the line was kept
                // above and would otherwise appear twice. With sides of 3 and -1 the line is
                // crossed at 3/4 of the way from a to b.
                if ((sideA > 0 && sideB < 0) || (sideA < 0 && sideB > 0))
                    left.push_back(Between(a, b, sideA / (sideA - sideB)));
            }
        }
    }

    uint32_t Painter::Pack(Color color)
    {
        // Red lies in the lowest byte, which comes first in memory on a little-endian machine, as
        // the colour attribute reads it. Opaque red is 0xff0000ff.
        const auto part = [](float value) { return static_cast<uint32_t>(std::lround(Clamp01(value) * 255)); };
        return part(color.R) | part(color.G) << 8 | part(color.B) << 16 | part(color.A) << 24;
    }

    Painter::~Painter()
    {
        // OpenGL ignores names of 0, so a painter that never began has nothing to delete.
        // Otherwise its context must still be current.
        glDeleteBuffers(2, buffers_);
        glDeleteVertexArrays(1, &layout_);
    }

    void Painter::Begin(int width, int height)
    {
        width_ = width;
        height_ = height;
        calls_ = masks_ = 0;
        clips_.clear();
        material_ = nullptr;
        if (!layout_)
        {
            glGenVertexArrays(1, &layout_);
            glGenBuffers(2, buffers_);
            glBindVertexArray(layout_);
            glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
            // The vertex array remembers this binding, but not the one of GL_ARRAY_BUFFER. That is
            // why Flush binds the array buffer again and not this one.
            glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
            const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
            glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, At)));
            glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, On)));
            glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, Color)));
            glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, sizeof(Vertex), at(offsetof(Vertex, Slot)));
            for (GLuint attribute = 0; attribute < 4; ++attribute)
                glEnableVertexAttribArray(attribute);
        }
        Resume();
    }

    void Painter::Resume() const
    {
        glViewport(0, 0, width_, height_);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        glEnable(GL_BLEND);
        // Expects colours that are already multiplied by their alpha, as Clear does too: red at
        // half alpha is 0.5, 0, 0, 0.5.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        // Brings back the level of the current mask, as foreign drawing may have changed the
        // stencil test.
        if (masks_ > 0)
            SetStencil(false, 0);
        else
            glDisable(GL_STENCIL_TEST);
    }

    void Painter::Clear(Color color)
    {
        glClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    }

    void Painter::End()
    {
        Flush();
        glDisable(GL_STENCIL_TEST);
        glBindVertexArray(0);
    }

    uint32_t Painter::SlotOf(const Texture* texture)
    {
        auto known = std::ranges::find(textures_, texture);
        if (known == textures_.end())
        {
            // Flush empties textures_, so the new texture gets slot 0. A slot holds just for the
            // current batch and must be asked for before the shape is appended.
            if (textures_.size() == Slots)
                Flush();
            textures_.push_back(texture);
            known = textures_.end() - 1;
        }
        return static_cast<uint32_t>(known - textures_.begin());
    }

    void Painter::Add(std::span<const Corner> shape, const Texture* texture, const Material* material)
    {
        // The gathered shapes still belong to the old material, so they must go out before it is
        // replaced. Materials are compared and kept as bare pointers and read in Flush, so they
        // must live until then.
        if (material != material_)
        {
            Flush();
            material_ = material;
        }
        // The slot goes to the texture that the picture lies on, so pictures that share one need a
        // single slot.
        const auto place = (texture ? *texture : White()).Shared();
        const uint32_t slot = SlotOf(place.On);
        if (clips_.empty())
            return Append(shape, place, slot);

        // A shape wholly within an upright clip skips the cutting.
        const Rect& clip = clips_.back().Bounds;
        bool isInside = clips_.back().IsUpright;
        for (size_t i = 0; i < shape.size() && isInside; ++i)
            isInside = shape[i].At.X >= clip.X && shape[i].At.X <= clip.Right() && shape[i].At.Y >= clip.Y &&
                       shape[i].At.Y <= clip.Top();
        isInside ? Append(shape, place, slot) : CutAndAppend(shape, place, slot);
    }

    void Painter::Append(std::span<const Corner> shape, const Texture::Place& place, uint32_t slot)
    {
        // The corners become a fan around the first one: four give the triangles 0, 1, 2 and 0, 2,
        // 3. The place on the picture, 0 to 1, is mapped to its part of the shared texture.
        const auto first = static_cast<uint32_t>(vertices_.size());
        for (const auto& corner : shape)
            vertices_.push_back({corner.At, place.Corner + corner.On * place.Size, corner.Color, slot});
        for (uint32_t i = 2; i < shape.size(); ++i)
            indices_.insert(indices_.end(), {first, first + i - 1, first + i});
    }

    void Painter::CutAndAppend(std::span<const Corner> shape, const Texture::Place& place, uint32_t slot)
    {
        cut_.assign(shape.begin(), shape.end());
        const auto& clip = clips_.back().Corners;
        // Each edge of the clip cuts away what lies to its right, and the rest goes on to the next
        // edge.
        for (size_t i = 0; i < clip.size() && !cut_.empty(); ++i)
        {
            CutAt(clip[i], clip[(i + 1) % clip.size()], cut_, rest_);
            cut_.swap(rest_);
        }
        // An empty clip hides everything, but the loop above does not run for it and leaves the
        // shape whole, hence the second test.
        if (cut_.size() >= 3 && !clip.empty())
            Append(cut_, place, slot);
    }

    void Painter::PushClip(const Area& area)
    {
        std::vector<Vector2> corners(area.begin(), area.end()), rest;
        // CutAt keeps the left side, so the corners must run counter-clockwise. (0,0), (0,1),
        // (1,1), (1,0) give -1 and are turned round.
        if (Cross(area[1] - area[0], area[2] - area[1]) < 0) // a turned or mirrored widget
            std::ranges::reverse(corners);
        if (!clips_.empty())
        {
            // The outer clip has itself been cut by those around it, so the innermost one alone is
            // enough for Add and IsHidden.
            const auto& outer = clips_.back().Corners;
            for (size_t i = 0; i < outer.size() && !corners.empty(); ++i)
            {
                CutAt(outer[i], outer[(i + 1) % outer.size()], corners, rest);
                corners.swap(rest);
            }
            if (outer.empty())
                corners.clear();
        }
        Clip clip{std::move(corners), {}, true};
        if (!clip.Corners.empty())
        {
            clip.Bounds = BoundsOf(clip.Corners);
            // The comparison is exact. A corner that misses by a rounding error just sends shapes
            // through the slower cutting.
            for (const auto& corner : clip.Corners)
                clip.IsUpright &= (corner.X == clip.Bounds.X || corner.X == clip.Bounds.Right()) &&
                                  (corner.Y == clip.Bounds.Y || corner.Y == clip.Bounds.Top());
        }
        clips_.push_back(std::move(clip));
    }

    bool Painter::IsHidden(const Rect& bounds) const
    {
        const Rect screen{0, 0, static_cast<float>(width_), static_cast<float>(height_)};
        // Tests bounds alone, so false does not promise that anything is seen, for instance beside
        // a turned clip.
        return !bounds.Overlaps(screen) || (!clips_.empty() && !bounds.Overlaps(clips_.back().Bounds));
    }

    // While a mask is drawn, each pixel that is covered goes one level up; what it masks is drawn on that level.
    void Painter::SetStencil(bool isWriting, int change) const
    {
        glEnable(GL_STENCIL_TEST);
        // Just pixels on the current level are drawn. A mask within a mask thus raises 1 to 2 only
        // where the outer one lies, and what follows shows where both do.
        glStencilFunc(GL_EQUAL, masks_, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, change > 0 ? GL_INCR : change < 0 ? GL_DECR : GL_KEEP);
        const GLboolean isSeen = isWriting ? GL_FALSE : GL_TRUE;
        glColorMask(isSeen, isSeen, isSeen, isSeen);
    }

    void Painter::BeginMask()
    {
        // What was gathered before belongs under the old stencil state, so it goes out before the
        // state changes.
        Flush();
        // The outermost PopMask leaves its levels in the buffer, so the next outermost mask has to
        // clear them.
        if (masks_ == 0)
        {
            glClearStencil(0);
            glClear(GL_STENCIL_BUFFER_BIT);
        }
        SetStencil(true, 1);
        isMasking_ = true;
    }

    void Painter::EndMask()
    {
        // Must come before isMasking_ and masks_ change, as the mask's own shapes are still to be
        // drawn with both as they were.
        Flush();
        isMasking_ = false;
        ++masks_;
        SetStencil(false, 0);
    }

    void Painter::PopMask()
    {
        Flush();
        // Lowers the inner level by one over the whole screen, without touching colours, so that
        // the next mask at this depth starts from the outer level.
        if (masks_ > 1)
        {
            SetStencil(true, -1);
            const float right = static_cast<float>(width_), top = static_cast<float>(height_);
            const uint32_t white = Pack(Color::White);
            const Corner all[] = {
                {{0, 0}, {}, white}, {{right, 0}, {}, white}, {{right, top}, {}, white}, {{0, top}, {}, white}};
            material_ = nullptr;
            const auto place = White().Shared();
            // Goes past Add and so past the clips, as the square must reach every pixel of the
            // inner mask.
            Append(all, place, SlotOf(place.On));
            Flush();
        }
        --masks_;
        SetStencil(false, 0);
        if (masks_ == 0)
            glDisable(GL_STENCIL_TEST);
    }

    void Painter::Flush()
    {
        if (!indices_.empty())
        {
            glBindVertexArray(layout_);
            glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
            glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices_.size() * sizeof(Vertex)), vertices_.data(),
                         GL_STREAM_DRAW);
            glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices_.size() * sizeof(uint32_t)),
                         indices_.data(), GL_STREAM_DRAW);

            // The material's textures start after the slots of the batch and so do not displace
            // them. If its shader does not build, the plain one takes over.
            const bool isPlain = !material_ || !material_->Apply(Slots);
            if (isPlain)
                plain_->Use();
            const Shader& shader = isPlain ? *plain_ : *material_->Shader();
            glUniform2f(shader.Place("Screen"), static_cast<float>(width_), static_cast<float>(height_));
            // A stencil level knows no half-covered pixels, so the shader gets a least alpha of
            // 0.5 while a mask is drawn.
            glUniform1f(shader.Place("LeastAlpha"), isMasking_ ? 0.5f : 0.0f);
            // Must list as many units as there are slots; entries left out would become 0.
            constexpr GLint Units[Slots] = {0, 1, 2, 3, 4, 5, 6, 7};
            glUniform1iv(shader.Place("Pictures"), Slots, Units);
            for (const auto* texture : textures_)
                texture->Handle(); // sends new ones to the GPU, which disturbs what is bound
            for (size_t slot = 0; slot < textures_.size(); ++slot)
            {
                glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(slot));
                glBindTexture(GL_TEXTURE_2D, textures_[slot]->Handle());
            }
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices_.size()), GL_UNSIGNED_INT, nullptr);
            ++calls_;
        }
        // Needed without triangles too: a shape that was cut away entirely has still left its
        // texture in the list.
        vertices_.clear();
        indices_.clear();
        textures_.clear();
    }
}
