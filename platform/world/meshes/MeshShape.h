#pragma once

#include "base/Enum.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    ENUM(EMeshShape, int, Box, Sphere, Capsule, Cylinder, Cone, Plane, Quad, Ring)

    // A simple body, standing upright with its middle at its position. A plane lies flat and is
    // seen from above; a quad stands upright and is seen along z.
    struct MeshShape
    {
        EMeshShape Kind = EMeshShape::Box;
        Vector3 Size{1, 1, 1};
        Vector3 Position;
        Vector3 Angles;
        Platform::Color Color;
        float Taper = 1; // how wide its top is, in parts of its foot
        float Bevel = 0; // of a box: how far its edges are cut, in metres
        int Sides = 20;  // of what is round
        int Part = 0;    // of the mesh: parts have materials of their own

        FIELDS(Size, Position, Angles, Color, Taper, Bevel, Sides, Part)

        void AddTo(Mesh& mesh) const;

        static Ref<Mesh> Build(std::span<const MeshShape> shapes);

        // The plain body of one metre, made once.
        static const Ref<Mesh>& Plain(EMeshShape kind);
    };
}
