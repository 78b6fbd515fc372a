#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "base/Ref.h"
#include "platform/maths/Bounds.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace Trelvane::Platform
{
    class Mesh;
    class NavGround;
    struct NavTile;

    // A set of areas, one bit for each of the areas 0 to 15.
    using AreaMask = uint16_t;
    constexpr AreaMask AllAreas = 0xFFFF;

    // For whom a mesh is made: where they fit through and how they climb, in metres and degrees.
    struct NavSettings
    {
        float Radius = 0.4f;
        float Height = 1.8f;
        float Step = 0.4f;
        float Slope = 45;
        float Cell = 0.2f; // how exactly it is measured

        FIELDS(Radius, Height, Step, Slope, Cell)
    };

    // Something to stand on, or to walk around.
    struct NavSource
    {
        Ref<const Mesh> Shape;
        Matrix Place;
        int Area = 0;

        bool operator==(const NavSource&) const = default;
    };

    // Something that stands in the way for a time, upright.
    struct NavBlock
    {
        Vector3 Center;
        Vector3 Size;
        float Turn = 0; // about the vertical axis
        bool IsRound = false;

        bool operator==(const NavBlock&) const = default;
    };

    // A path with its corners, the first point and the last included.
    struct NavPath
    {
        std::vector<Vector3> Corners; // none: there is no path at all
        bool IsComplete = false;      // it leads to the place; else as near as one can get

        bool IsFound() const { return !Corners.empty(); }
        float Length() const;
    };

    // A mesh that is built beside the main thread. Routines can await it.
    class NavBuilding
    {
    public:
        bool IsDone() const { return state_->IsDone; }
        bool HasFailed() const { return state_->HasFailed; } // and the old mesh serves on

    private:
        friend class NavMesh;

        struct State
        {
            bool IsDone = false;
            bool HasFailed = false;
        };

        Ref<State> state_ = MakeRef<State>();
    };

    // Where one can walk, made at run time from the surfaces in a box. It consists of tiles, and only those are made
    // anew of which something has changed. Until then the old ones serve.
    class NavMesh
    {
    public:
        explicit NavMesh(const NavSettings& settings = {});
        ~NavMesh();
        NavMesh(const NavMesh&) = delete;

        void Build(const std::vector<NavSource>& sources, const Bounds& box);

        // One building runs at a time; the next one takes all that was asked for meanwhile.
        NavBuilding BuildBeside(const std::vector<NavSource>& sources, const Bounds& box);

        void SetBlocks(std::vector<NavBlock> blocks); // in place of the others; built beside the main thread

        std::optional<Vector3> Nearest(Vector3 point, float radius, AreaMask areas = AllAreas) const;

        // To a place inside a building or off the mesh it leads as near as one can get, and is not complete.
        NavPath FindPath(Vector3 from, Vector3 to, AreaMask areas = AllAreas) const;

        // As far as one comes from a point of the mesh on the straight path to another, sliding along its edges.
        Vector3 Slide(Vector3 from, Vector3 to, AreaMask areas = AllAreas) const;

        // Whether the straight path between two points of the mesh lies on it.
        bool IsOpen(Vector3 from, Vector3 to, AreaMask areas = AllAreas) const;

        void SetAreaCost(int area, float cost); // how long a metre seems there; at least 1

        int Version() const { return version_; } // another one after every change
        std::vector<Vector3> Triangles() const;  // three points each, to be drawn

    private:
        class Filter;

        void BuildNext();
        void Take(Ref<const NavGround> ground, std::vector<NavTile> tiles);
        void Begin(const NavGround& ground);
        std::vector<uint64_t> MarksFor(const Bounds& box) const;
        uint32_t FindPart(Vector3 point, Vector3 reach, const Filter& filter, Vector3& found) const;

        NavSettings settings_;
        std::vector<NavBlock> blocks_;
        Ref<const NavGround> ground_; // from which the present tiles are made
        std::vector<uint64_t> marks_; // what each of them was made from
        std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh_;
        std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query_;
        std::array<float, 16> costs_;
        int version_ = 0;
        int atOnce_ = 0;                   // buildings on the main thread so far: each overtakes the one beside it
        Ref<NavGround> wanted_;            // for the next building
        std::vector<NavBuilding> awaited_; // end with it
        bool areBlocksNew_ = false;
        bool isBuilding_ = false;
        Ref<NavMesh*> life_ = MakeRef<NavMesh*>(this); // for buildings that outlast it
    };
}
