/*
 * Draws the meshes near the decal once more, with a material that knows the way from the world
 * into the decal's box. Reach() defines that box for both the search for receivers and the
 * shader's matrix. Each decal sets its values on its own copy of the material, since they would
 * overwrite each other on a shared one.
 */
#include "platform/world/effects/Decal.h"

#include "platform/world/MeshRenderer.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    Matrix Decal::Reach() const
    {
        // Depth counts both ways from the middle, so 2 makes a box 4 high.
        return GetTransform().ToWorld() * Matrix::Place({}, {}, {Size.X, Depth * 2, Size.Y});
    }

    Bounds Decal::Box() const
    {
        return Bounds{{}, Vector3::One}.Through(Reach());
    }

    void Decal::Draw(DrawList& list) const
    {
        const auto common = Materials.empty() ? WorldShaders::Get("Decal") : MaterialOf(0);
        if (from_ != common)
        {
            from_ = common;
            look_ = MakeRef<Material>(*common);
        }
        const Matrix toDecal = Reach().Inverse();
        // The last row of a placing matrix is 0, 0, 0, 1, so three rows say everything.
        for (int row = 0; row < 3; ++row)
            look_->Set("_Row" + std::to_string(row),
                       std::array{toDecal.At(row, 0), toDecal.At(row, 1), toDecal.At(row, 2), toDecal.At(row, 3)});
        // Both branches set _HasPicture, because the copy keeps its values between frames.
        if (Sprite)
        {
            const float width = static_cast<float>(Sprite->Picture->Width());
            const float height = static_cast<float>(Sprite->Picture->Height());
            const RectInt& area = Sprite->Area;
            look_->Set("_MainTex", Sprite->Picture);
            look_->Set("_HasPicture", 1);
            look_->Set("_Part",
                       std::array{static_cast<float>(area.X) / width, static_cast<float>(area.Y) / height,
                                  static_cast<float>(area.Width) / width, static_cast<float>(area.Height) / height});
        }
        else
            look_->Set("_HasPicture", 0);

        const auto drawOn = [&](const MeshRenderer& receiver)
        {
            // One bit for each layer: 5 takes layers 0 and 2, -1 takes all.
            if (!receiver.Mesh || !(Layers >> (receiver.GetObject().Layer & 31) & 1))
                return;
            for (size_t part = 0; part < receiver.Mesh->Parts.size(); ++part)
                list.Add({.Shape = receiver.Mesh.get(),
                          .Part = part,
                          .Look = look_.get(),
                          .Place = receiver.GetTransform().ToWorld(),
                          .Tint = Tint,
                          .Glow = Glow,
                          .Order = Order - 100}); // below all that flies
        };
        RendererGrid::Current().ForEachMesh(Box(), drawOn);
    }
}
