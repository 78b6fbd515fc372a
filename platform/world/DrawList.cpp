/*
 * Collects the items of one camera and draws them with instancing. Begin must come first, as it
 * sets the camera and empties the lists; Add then puts each item among the solid or the clear
 * ones, with a hull for an outline where the material asks for it. DrawSolid and DrawClear sort
 * pointers to these entries and pass them to Draw, which uploads one instance per entry and calls
 * DrawBatch for each run of like neighbours. Since sorted_ points into the lists, nothing may be
 * added between sorting and drawing.
 */
#include "platform/world/DrawList.h"

#include <algorithm>
#include <tuple>

#include <GLES3/gl3.h>

#include "platform/drawing/Painter.h"
#include "platform/world/Camera.h"
#include "platform/world/Quality.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/passes/ScreenPass.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int PictureUnit = 1; // 0 has the shadows; the textures of materials follow

        const Texture& White()
        {
            static const Texture white(Picture{1, 1, {255, 255, 255, 255}});
            return white;
        }

        // Of the texture that is bound, where the GPU can do it.
        void SetAnisotropy()
        {
            constexpr GLenum MaxAnisotropy = 0x84FE;
            // Asked once, at the first call, when a GL context must be current; a null answer
            // counts as no support.
            static const bool isKnown = []
            {
                const auto* all = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
                return all && std::string_view(all).find("texture_filter_anisotropic") != std::string_view::npos;
            }();
            if (isKnown)
                glTexParameterf(GL_TEXTURE_2D, MaxAnisotropy,
                                static_cast<float>(std::clamp(Quality::Current().Anisotropy, 1, 16)));
        }

        auto KeyOf(const DrawItem& item)
        {
            // Pointers are compared, so two materials with equal contents are still drawn apart.
            // Place, tint, glow and picture part are missing here because each instance carries
            // its own.
            return std::tuple(item.Look, item.Shape, item.Part, item.Picture);
        }

        Vector3 ScaleOf(const Matrix& place)
        {
            return {place.Direction(Vector3::Right).Length(), place.Direction(Vector3::Up).Length(),
                    place.Direction(Vector3::Forward).Length()};
        }

        bool IsMirrored(const Matrix& place)
        {
            const Vector3 x = place.Direction(Vector3::Right), y = place.Direction(Vector3::Up),
                          z = place.Direction(Vector3::Forward);
            // The sign of the determinant: a scale of (-1, 1, 1) gives -1 and is mirrored, (-1,
            // -1, 1) gives 1 and is only a turn.
            return Vector3::Dot(x, Vector3::Cross(y, z)) < 0;
        }
    }

    DrawList::DrawList() = default;

    DrawList::~DrawList()
    {
        if (buffer_)
            glDeleteBuffers(1, &buffer_);
    }

    void DrawList::Begin(const Camera& camera)
    {
        camera_ = &camera;
        const auto& place = camera.GetTransform();
        from_ = place.Position();
        forward_ = place.Forward();
        right_ = place.Right();
        up_ = place.Up();
        solid_.clear();
        clear_.clear();
        // Forces Add to read the material's values anew, as they may have changed since the last
        // list.
        lastLook_ = nullptr;
    }

    Matrix DrawList::Facing(const Transform& place) const
    {
        return Matrix::Place(place.Position(), camera_->GetTransform().Rotation(), place.WorldScale());
    }

    void DrawList::Add(const DrawItem& added)
    {
        DrawItem item = added;
        // The cover goes in before the material is examined, so its blending and outline count,
        // not those of the item's own look.
        if (cover_.Look)
        {
            item.Look = cover_.Look;
            item.Tint = cover_.Tint;
            item.Glow = cover_.Glow;
        }
        static const PropertyId Blend("_Blend"), Outline("_Outline"), OutlineColor("_OutlineColor");
        // Items with the same material often follow one another; its properties are looked up only
        // when it changes.
        if (item.Look != lastLook_)
        {
            lastLook_ = item.Look;
            isLastClear_ = item.Look->GetFloat(Blend) != 0;
            lastOutline_ = item.Look->Has(Outline) ? item.Look->GetFloat(Outline) : 0;
        }
        const Vector3 middle = item.Place.Point(item.Shape->Box().Center);
        // A tint below full alpha makes an item clear even if its material does not blend. Only
        // clear ones are sorted by distance, so solid ones get 0.
        const bool isClear = isLastClear_ || item.Tint.A < 1;
        (isClear ? clear_ : solid_)
            .push_back({item, isClear ? Vector3::Dot(middle - from_, forward_) : 0, IsMirrored(item.Place)});
        if (lastOutline_ > 0)
            AddHull(item, item.Look->GetColor(OutlineColor), lastOutline_ * ScaleOf(item.Place).Z / 4);
    }

    void DrawList::AddHull(DrawItem item, Color color, float width)
    {
        if (width <= 0)
            return;
        // It grows about its middle: moved along its normals, a body with edges would come apart.
        const Bounds& box = item.Shape->Box();
        const Vector3 size = box.Size * ScaleOf(item.Place);
        // A side of 2 with a width of 0.1 grows by 1.1 to 2.2, which is 0.1 at each end. A flat
        // side of 0 is divided by the width instead of by zero.
        const auto times = [width](float length) { return 1 + width * 2 / std::max(length, width); };
        const Vector3 growth{times(size.X), times(size.Y), times(size.Z)};
        // The shift holds the middle in place: with a centre of 1 and growth of 1.1 it is -0.1,
        // and 1.1 - 0.1 is 1 again.
        item.Place = item.Place * Matrix::Place(box.Center - box.Center * growth, {}, growth);
        item.Look = WorldShaders::Get("Hull").get();
        item.Glow = color;
        // Passes through Add again, so the hull is sorted by its own material and by the tint it
        // keeps from the item.
        Add(item);
    }

    bool DrawList::AreAlike(const Entry& a, const Entry& b)
    {
        // Mirroring separates batches because the winding of front faces is set once for a whole
        // call.
        return a.IsMirrored == b.IsMirrored && KeyOf(a.Item) == KeyOf(b.Item);
    }

    void DrawList::DrawSolid(const Material* only)
    {
        sorted_.clear();
        for (const auto& entry : solid_)
            sorted_.push_back(&entry);
        // Brings equal keys side by side, as Draw joins neighbours only. The depth buffer settles
        // what hides what, so the order may serve batching alone.
        std::ranges::sort(sorted_, {},
                          [](const Entry* entry) { return std::tuple(KeyOf(entry->Item), entry->IsMirrored); });
        glDisable(GL_BLEND);
        glDepthMask(GL_TRUE);
        Draw(only);
    }

    void DrawList::DrawClear()
    {
        sorted_.clear();
        for (const auto& entry : clear_)
            sorted_.push_back(&entry);
        // Order goes first, then distance: 2, 9 and 5 are drawn as 9, 5, 2. Like items are joined
        // here only if they happen to be neighbours, since regrouping would break the blending.
        std::ranges::stable_sort(sorted_, {},
                                 [](const Entry* entry) { return std::tuple(entry->Item.Order, -entry->Distance); });
        glEnable(GL_BLEND);
        // This blending expects colours already multiplied by their alpha.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        // Clear surfaces are still tested against the depth but leave none, so they do not cut out
        // one another.
        glDepthMask(GL_FALSE);
        glEnable(GL_POLYGON_OFFSET_FILL); // what lies on a surface is above it
        glPolygonOffset(-1, -2);
        Draw(nullptr);
        glDisable(GL_POLYGON_OFFSET_FILL);
        // Writing has to be on again, as clearing the depth buffer obeys this mask too.
        glDepthMask(GL_TRUE);
    }

    void DrawList::Draw(const Material* only)
    {
        if (sorted_.empty())
            return;
        instances_.clear();
        for (const auto* entry : sorted_)
        {
            const auto& m = entry->Item.Place.Values;
            const Rect& on = entry->Item.On;
            // The matrix is stored by columns; this takes its first three rows, with the
            // translation m[12], m[13], m[14] at their ends. The fourth row is left out.
            instances_.push_back({{m[0], m[4], m[8], m[12], m[1], m[5], m[9], m[13], m[2], m[6], m[10], m[14]},
                                  Painter::Pack(entry->Item.Tint),
                                  Painter::Pack(entry->Item.Glow),
                                  {on.X, on.Y, on.Width, on.Height}});
        }
        if (!buffer_)
            glGenBuffers(1, &buffer_);
        glBindBuffer(GL_ARRAY_BUFFER, buffer_);
        // One upload serves all batches, each of which reads from its own offset.
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(instances_.size() * sizeof(Instance)), instances_.data(),
                     GL_STREAM_DRAW);

        for (size_t first = 0, end; first < sorted_.size(); first = end)
        {
            // Finds the end of the run: for A A A B the first batch covers 0 to 2 and the next
            // starts at 3.
            for (end = first + 1; end < sorted_.size() && AreAlike(*sorted_[first], *sorted_[end]);)
                ++end;
            const auto& entry = *sorted_[first];
            DrawBatch(entry, only ? *only : *entry.Item.Look, first, end - first);
        }
        // Without this, a later binding of an index buffer would change the vertex array of the
        // last mesh.
        glBindVertexArray(0);
    }

    void DrawList::DrawBatch(const Entry& entry, const Material& look, size_t first, size_t count)
    {
        static const PropertyId MainTexture("_MainTex"), Sides("_Sides");
        const auto [indices, offset] = entry.Item.Shape->Range(entry.Item.Part);
        if (indices == 0 || !look.Apply(PictureUnit + 1))
            return;
        const auto own = entry.Item.Picture ? nullptr : look.GetTexture(MainTexture);
        // The item's picture wins over the material's texture; with neither, a white pixel is
        // bound.
        const Texture& picture = entry.Item.Picture ? *entry.Item.Picture : own ? *own : White();
        const GLuint handle = picture.Handle(); // may disturb what is bound
        glActiveTexture(GL_TEXTURE0 + PictureUnit);
        glBindTexture(GL_TEXTURE_2D, handle);
        if (&picture != &White())
            SetAnisotropy();
        glUniform1i(look.Shader()->Place("Picture"), PictureUnit);
        ScreenPass::BindDepth(*look.Shader());

        if (look.GetFloat(Sides) == 2)
            glDisable(GL_CULL_FACE);
        else
            glEnable(GL_CULL_FACE);
        // Clockwise faces are the front; mirroring reverses the winding, and without the switch
        // culling would remove the wrong side.
        glFrontFace(entry.IsMirrored ? GL_CCW : GL_CW);

        entry.Item.Shape->Bind();
        // The vertex array of the mesh must be bound first, as it records the attributes; each
        // pointer in turn takes the buffer bound at that moment.
        glBindBuffer(GL_ARRAY_BUFFER, buffer_);
        const auto attribute = [first](GLuint place, GLint size, GLenum type, size_t offsetInside)
        {
            glEnableVertexAttribArray(place);
            // The first instance is chosen by the offset, as the draw call has no parameter for
            // it: an Instance has 72 bytes, so a batch from entry 10 starts at byte 720. Colour
            // bytes are normalised to 0 to 1.
            glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, sizeof(Instance),
                                  reinterpret_cast<const void*>(first * sizeof(Instance) + offsetInside));
            // Moves on once per instance instead of once per vertex.
            glVertexAttribDivisor(place, 1);
        };
        // The rows take places 4, 5 and 6, at bytes 0, 16 and 32 of the instance.
        for (GLuint row = 0; row < 3; ++row)
            attribute(4 + row, 4, GL_FLOAT, row * 4 * sizeof(float));
        attribute(7, 4, GL_UNSIGNED_BYTE, offsetof(Instance, Tint));
        attribute(8, 4, GL_UNSIGNED_BYTE, offsetof(Instance, Glow));
        attribute(9, 4, GL_FLOAT, offsetof(Instance, On));
        glDrawElementsInstanced(GL_TRIANGLES, indices, GL_UNSIGNED_INT, reinterpret_cast<const void*>(offset),
                                static_cast<GLsizei>(count));
        ++calls_;
    }
}
