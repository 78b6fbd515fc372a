/*
 * Places a mesh in the world: Box gives its bounds there, and Draw adds one item to the list for
 * each part of the mesh.
 */
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    Bounds MeshRenderer::Box() const
    {
        const auto& place = GetTransform();
        if (!Mesh)
            return {place.Position(), {}};
        const Bounds& own = Mesh->Box();
        const bool isSame = own.Center == boxFrom_.Center && own.Size == boxFrom_.Size;
        // The box is computed again when the place has changed or the mesh has another box, as
        // after a swap of the mesh while the object stands still.
        if (const auto changes = place.Changes(); changes != boxAt_ || !isSame)
        {
            box_ = own.Through(place.ToWorld());
            boxFrom_ = own;
            boxAt_ = changes;
        }
        return box_;
    }

    void MeshRenderer::Draw(DrawList& list) const
    {
        if (!Mesh)
            return;
        DrawItem item{
            .Shape = Mesh.get(), .Place = GetTransform().ToWorld(), .Tint = Tint, .Glow = Glow, .Order = Order};
        for (size_t part = 0; part < Mesh->Parts.size(); ++part)
        {
            // With fewer materials than parts, the last one serves the remaining parts.
            const auto material = MaterialOf(part);
            item.Part = part;
            item.Look = material.get();
            list.Add(item);
        }
    }
}
