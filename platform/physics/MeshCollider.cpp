/*
 * Makes a collision shape from a mesh, either its exact surface or a convex hull around its
 * points. CreateShape chooses the mesh, TriangleLists scales the points and gathers the corners,
 * and the result goes into a SurfaceShape or a Bullet hull. Without a mesh or a usable triangle
 * there is no shape.
 */
#include "platform/physics/MeshCollider.h"

#include "base/Records.h"
#include "platform/physics/BulletTypes.h"
#include "platform/physics/RigidBody.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    RECORDS(MeshCollider)

    namespace
    {
        // Bullet's surface looks at lists of points and corners, which have to live as long.
        struct TriangleLists
        {
            TriangleLists(const Mesh& mesh, Vector3 scale)
            {
                for (const auto point : mesh.Points)
                    Points.push_back(point * scale);
                for (const auto& part : mesh.Parts)
                    for (size_t i = 0; i + 2 < part.size(); i += 3)
                        if (std::max({part[i], part[i + 1], part[i + 2]}) < Points.size())
                            for (size_t corner = i; corner < i + 3; ++corner)
                                Corners.push_back(static_cast<int>(part[corner]));
                if (!Corners.empty())
                    View = std::make_unique<btTriangleIndexVertexArray>(
                        static_cast<int>(Corners.size() / 3), Corners.data(), 3 * sizeof(int),
                        static_cast<int>(Points.size()), &Points[0].X, static_cast<int>(sizeof(Vector3)));
            }

            std::vector<Vector3> Points;
            std::vector<int> Corners;
            std::unique_ptr<btTriangleIndexVertexArray> View;
        };

        // The lists are the first base, so they exist before Bullet's part is built and outlive it
        // when destroyed. Moving the vectors keeps their memory in place, so the pointers in View
        // still hold.
        struct SurfaceShape final : private TriangleLists, public btBvhTriangleMeshShape
        {
            explicit SurfaceShape(TriangleLists&& lists)
                : TriangleLists(std::move(lists)), btBvhTriangleMeshShape(View.get(), true)
            {
                setMargin(0.005f);
            }
        };
    }

    void MeshCollider::SetMesh(Ref<Platform::Mesh> mesh, bool isConvex)
    {
        Mesh = std::move(mesh);
        IsConvex = isConvex;
        Change();
    }

    std::unique_ptr<btCollisionShape> MeshCollider::CreateShape(Vector3 scale) const
    {
        const auto* shown = GetComponent<MeshRenderer>();
        // A mesh of its own goes first; otherwise the one the renderer shows is used.
        const auto& mesh = Mesh || !shown ? Mesh : shown->Mesh;
        if (!mesh)
            return nullptr;
        TriangleLists lists(*mesh, scale);
        if (lists.Corners.empty())
            return nullptr;

        const auto* body = IsTrigger ? nullptr : Body();
        // Bullet's triangle surfaces are not made for bodies moved by forces, so those get a hull
        // even if IsConvex is off. A trigger's body isn't asked about.
        if (!IsConvex && !(body && !body->IsKinematic))
            return std::make_unique<SurfaceShape>(std::move(lists));
        auto hull = std::make_unique<btConvexHullShape>(&lists.Points[0].X, static_cast<int>(lists.Points.size()),
                                                        static_cast<int>(sizeof(Vector3)));
        hull->optimizeConvexHull();
        hull->setMargin(0.005f);
        // The hull remembers its box with the margin included, so it is measured again after the
        // margin is set.
        hull->recalcLocalAabb();
        return hull;
    }
}
