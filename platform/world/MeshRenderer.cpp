#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    Bounds MeshRenderer::Box() const
    {
        const auto& place = GetTransform();
        return Mesh ? Mesh->Box().Through(place.ToWorld()) : Bounds{place.Position(), {}};
    }

    void MeshRenderer::Draw(DrawList& list) const
    {
        if (!Mesh)
            return;
        DrawItem item{
            .Shape = Mesh.get(), .Place = GetTransform().ToWorld(), .Tint = Tint, .Glow = Glow, .Order = Order};
        for (size_t part = 0; part < Mesh->Parts.size(); ++part)
        {
            const auto material = MaterialOf(part);
            item.Part = part;
            item.Look = material.get();
            list.Add(item);
        }
    }
}
