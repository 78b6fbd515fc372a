#pragma once

#include "platform/navigation/NavMesh.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class NavAgent;
    class NavObstacle;

    // The mesh on which everybody walks. As long as there is none, the world is a plain without obstacles: every point
    // is on it and every path is straight.
    class Navigation final : public Component
    {
    public:
        static void Use(Ref<NavMesh> mesh); // none: the plain again
        static Ref<NavMesh> Mesh();

        static std::optional<Vector3> Nearest(Vector3 point, float radius, AreaMask areas = AllAreas);
        static NavPath FindPath(Vector3 from, Vector3 to, AreaMask areas = AllAreas);
        static Vector3 Slide(Vector3 from, Vector3 to, AreaMask areas = AllAreas);

        // All obstacles below an object, on or off.
        static void SetObstacles(Object& top, bool areOn);

        void OnWake() override;

    private:
        friend class NavAgent;
        friend class NavObstacle;

        static Navigation& Current(); // a part of the frame loop's hub
        static int Version();

        bool MayRecheckPath(); // only so many walkers in one frame
        bool IsWorldOff() const;
        void Step();
        void TakeObstacles();

        Ref<NavMesh> mesh_;
        int used_ = 0; // how many meshes there have been
        std::vector<Link<NavAgent>> agents_;
        std::vector<Link<NavObstacle>> obstacles_;
        float nextLook_ = 0; // for obstacles that have moved
        Link<NavObstacle> lastGone_;
        int rechecks_ = 0; // of this frame
        bool isChanged_ = false;
    };
}
