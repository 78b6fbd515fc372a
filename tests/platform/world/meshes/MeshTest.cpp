/*
 * Checks the geometry of meshes without drawing them: built shapes, combined pieces, simplified
 * meshes and wrong indices. Room turns a closed mesh into one signed number that shows both its
 * volume and the way its triangles face, and ExpectNormalsOutwards does the same job for the
 * normals.
 */
#include "platform/world/meshes/Mesh.h"

#include <gtest/gtest.h>

#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Six times the room inside: positive only when all triangles look outwards.
        float Room(const Mesh& mesh)
        {
            float sum = 0;
            // Each triangle forms a tetrahedron with the origin, and this product is six times its
            // signed volume. In a closed mesh the parts outside cancel out, so it doesn't matter
            // where the mesh lies.
            for (const auto& part : mesh.Parts)
                for (size_t i = 0; i < part.size(); i += 3)
                    sum += Vector3::Dot(mesh.Points[part[i]],
                                        Vector3::Cross(mesh.Points[part[i + 1]], mesh.Points[part[i + 2]]));
            return sum;
        }

        void ExpectNormalsOutwards(const Mesh& mesh)
        {
            for (size_t i = 0; i < mesh.Points.size(); ++i)
            {
                EXPECT_NEAR(mesh.Normals[i].Length(), 1, 0.001f);
                // Measuring from the centre of the box works for convex bodies like those used
                // here; a hollow could fail with correct normals.
                EXPECT_GT(Vector3::Dot(mesh.Normals[i], mesh.Points[i] - mesh.Box().Center), 0);
            }
        }
    }

    TEST(MeshTest, ShapesAreClosedAndLookOutwards)
    {
        struct Case
        {
            MeshShape Shape;
            float Room; // six times, and how much less an angular body has
        };
        constexpr float Pi = std::numbers::pi_v<float>;
        // The box has 2 * 1 * 3 = 6, times six 36. A ball of radius 1 gives 6 * 4/3 Pi = 8 Pi and
        // a cylinder of height 3 gives 18 Pi, of which the cone has a third. The capsule is 5 high
        // including its two half balls, so it is that cylinder and that ball together.
        const Case cases[] = {
            {{.Kind = EMeshShape::Box, .Size = {2, 1, 3}}, 36},
            {{.Kind = EMeshShape::Box, .Size = {2, 1, 3}, .Bevel = 0.05f}, 35.8f},
            {{.Kind = EMeshShape::Sphere, .Size = {2, 2, 2}, .Sides = 64}, 8 * Pi},
            {{.Kind = EMeshShape::Cylinder, .Size = {2, 3, 2}, .Sides = 64}, 18 * Pi},
            {{.Kind = EMeshShape::Cone, .Size = {2, 3, 2}, .Sides = 64}, 6 * Pi},
            {{.Kind = EMeshShape::Capsule, .Size = {2, 5, 2}, .Sides = 64}, 18 * Pi + 8 * Pi},
        };
        for (const auto& [shape, room] : cases)
        {
            const auto mesh = MeshShape::Build({&shape, 1});
            // One percent is enough for the corners: a circle of 64 sides has only about 0.16
            // percent less area than a round one.
            EXPECT_NEAR(Room(*mesh), room, room * 0.01f) << NameOf(shape.Kind);
            EXPECT_EQ(mesh->Box().Size, shape.Size) << NameOf(shape.Kind);
            ExpectNormalsOutwards(*mesh);
        }
    }

    TEST(MeshTest, MirroredAndStretchedPiecesOfAWholeStillLookOutwards)
    {
        const auto& ball = MeshShape::Plain(EMeshShape::Sphere);
        // The negative x reverses the order of the corners, and the uneven stretch would tilt
        // normals that were scaled like points. Combine has to correct both.
        const Mesh::Piece pieces[] = {
            {ball.get(), Matrix::Place({5, 0, 0}, Quaternion::Euler(0, 30, 0), {-1, 3, 1}), {}}};
        const auto whole = Mesh::Combine(pieces);
        EXPECT_GT(Room(*whole), 0);
        ExpectNormalsOutwards(*whole);
    }

    TEST(MeshTest, ASimplerMeshKeepsItsShape)
    {
        const MeshShape fine{.Kind = EMeshShape::Sphere, .Size = {2, 2, 2}, .Sides = 48};
        for (const float percent : {0.0f, 30.0f, 50.0f, 80.0f})
        {
            // Simplify changes the mesh in place, so each round starts from a fresh one.
            const auto mesh = MeshShape::Build({&fine, 1});
            const int before = mesh->Triangles();
            mesh->Simplify(percent);
            EXPECT_LE(mesh->Triangles(), static_cast<float>(before) * (1 - percent / 100));
            // The percentage is the share to be removed: at 30, at most 70 percent of the
            // triangles may stay, but more than 42 percent must, so that it doesn't remove far too
            // many.
            EXPECT_GT(mesh->Triangles(), static_cast<float>(before) * (1 - percent / 100) * 0.6f);
            EXPECT_NEAR(Room(*mesh), 8 * std::numbers::pi_v<float>, 2);
        }
    }

    TEST(MeshTest, TrianglesWithoutCornersAreRefused)
    {
        Mesh mesh;
        mesh.Points = {{}, {0, 1, 0}, {1, 0, 0}};
        // Three points allow the indices 0 to 2, so 3 is the first one out of range.
        mesh.Parts = {{0, 1, 3}};
        EXPECT_THROW(mesh.Change(), std::out_of_range);
    }
}
