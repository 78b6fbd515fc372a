#pragma once

#include "platform/world/Renderer.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    // Shows a mesh where its object stands:
    //     + MeshRenderer  Mesh = Meshes/Box  Tint = Ours
    class MeshRenderer final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Mesh)

        Ref<Platform::Mesh> Mesh;

        Bounds Box() const override;
        void Draw(DrawList& list) const override;

    private:
        mutable Bounds box_; // as it was at that change of the place, for that box of the mesh
        mutable Bounds boxFrom_;
        mutable uint64_t boxAt_ = 0;
    };
}
