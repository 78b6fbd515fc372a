#pragma once

#include "platform/navigation/NavMesh.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    // One square of a navigation mesh, ready to be walked on.
    struct NavTile
    {
        int Index;
        uint64_t Mark;
        std::vector<uint8_t> Data; // none: nobody can walk there
    };

    // The surfaces in a box, cut into the squares of the mesh that is made from them.
    class NavGround
    {
    public:
        // Takes the surfaces as they are now; on the main thread.
        NavGround(const std::vector<NavSource>& sources, const Bounds& box, const NavSettings& settings);

        // The rest runs on any thread.
        void Sort(); // once

        // Builds the tiles of which the mark differs from the given one.
        std::vector<NavTile> Build(const std::vector<NavBlock>& blocks, const std::vector<uint64_t>& marks) const;

        const Bounds& Box() const { return box_; }
        int Columns() const { return columns_; }
        int Rows() const { return rows_; }
        float TileLength() const;

    private:
        struct Surface
        {
            std::vector<Vector3> Points;
            decltype(Mesh::Parts) Parts;
        };

        struct Taken
        {
            Ref<const Surface> Shape;
            Matrix Place;
            int Area;
        };

        struct Square
        {
            std::vector<int> Triangles;
            uint64_t Mark = 0;
        };

        int Border() const; // in cells: what lies around a tile counts for its edges
        void Place();
        template <class Visit>
        void ForSquares(Vector3 least, Vector3 greatest, Visit visit) const; // that it counts for
        Bounds SquareBox(int index) const;
        std::vector<uint8_t> BuildTile(int index, const std::vector<NavBlock>& blocks) const;

        NavSettings settings_;
        Bounds box_;
        int columns_ = 0, rows_ = 0;
        std::vector<Taken> taken_;    // until Sort
        std::vector<Vector3> points_; // three for each triangle
        std::vector<uint8_t> areas_;
        std::vector<Square> squares_;
    };
}
