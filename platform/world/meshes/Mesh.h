#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/maths/Bounds.h"
#include "platform/maths/Color.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    // The surface of a body: corners and the triangles between them. A triangle is seen from the side from which its
    // corners run clockwise. Whoever changes the lists calls Change afterwards. A file lists shapes, one a line
    // (platform/world/meshes/MeshShape.h):
    //     Box       Size = (2, 0.4, 2)  Position = (0, 0.2, 0)  Color = #5A6478
    //     Cylinder  Size = (0.6, 1, 0.6)  Position = (0, 0.9, 0)
    class Mesh
    {
    public:
        static constexpr std::string_view Ending = ".mesh";
        static Result<Ref<Mesh>> Load(const ResourceFile& file);

        std::string Name;
        std::vector<Vector3> Points;
        std::vector<Vector3> Normals;             // none: lit as if they looked up
        std::vector<Vector2> On;                  // places on the texture; may be none
        std::vector<Color> Colors;                // none: white
        std::vector<std::vector<uint32_t>> Parts; // three indices a triangle; each part has a material of its own

        Mesh() = default;
        ~Mesh();
        Mesh(const Mesh&) = delete;

        int Triangles() const;
        const Bounds& Box() const { return box_; }

        void Change(); // measures it anew, and sends it to the GPU when it is drawn next

        // From the triangles: each corner looks the mean way of those that share it.
        void MakeNormals();

        // The same for corners that lie at one place, where their triangles meet at less than this angle.
        void MakeSmoothNormals(float mostAngle);

        struct Piece
        {
            const Mesh* Shape;
            Matrix Place;
            Color Tint;
        };

        // All pieces as one mesh with one part.
        static Ref<Mesh> Combine(std::span<const Piece> pieces);

        // Leaves out so many per cent of its triangles, as far as the shape allows; 0 only joins equal corners.
        void Simplify(float percent);

        // Makes it the mesh that the GPU draws; the number of indices of a part, and where they begin.
        void Bind() const;
        std::pair<int, size_t> Range(size_t part) const;

    private:
        Bounds box_;
        mutable bool isSent_ = false;
        mutable uint32_t layout_ = 0;
        mutable uint32_t buffers_[2] = {};
    };
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::Mesh>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::Mesh>
{
};
