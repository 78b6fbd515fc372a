#pragma once

#include "platform/physics/Collider.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    // The surface of a mesh, met from both sides. A convex one has a volume, as if it were shrink-wrapped; a body that
    // moves by itself always takes it so.
    class MeshCollider final : public Collider
    {
    public:
        FIELDS_AFTER(Collider, Mesh, IsConvex)

        Ref<Platform::Mesh> Mesh; // none: the one that its object shows
        bool IsConvex = false;

        void SetMesh(Ref<Platform::Mesh> mesh, bool isConvex = false); // also after the mesh has changed

    protected:
        std::unique_ptr<btCollisionShape> CreateShape(Vector3 scale) const override;
    };
}
