// What the living world costs: a ray among 5,000 colliders beside the same in bare Bullet; a frame of 200 walkers on a
// mesh of 300 by 300 metres, and of 200 animated figures; a change among 500 obstacles; decals.

#include <cstdio>
#include <thread>

#include <btBulletDynamicsCommon.h>

#include "Measure.h"
#include "platform/animation/Animator.h"
#include "platform/interface/Theme.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/objects/Clone.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        // A grid of 100 to a row, 3 apart on both axes: number 250 is column 50 of row 2, at (150,
        // 0, 6). 5,000 numbers reach to z = 147, 10,000 to z = 297.
        Vector3 PlaceOf(int number)
        {
            return {static_cast<float>(number % 100) * 3, 0, static_cast<float>(number / 100) * 3};
        }

        // Processor time of the calling thread alone: what other threads do meanwhile, such as
        // building a mesh, does not count.
        double ThreadMilliseconds()
        {
            timespec time;
            ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
        }

        // Puts the same 5,000 places into the platform's world and into a bare Bullet collision
        // world, then sends the same 100 rays through each.
        void MeasureRays()
        {
            FrameLoop loop(0.02f);
            btDefaultCollisionConfiguration configuration;
            btCollisionDispatcher dispatcher(&configuration);
            btDbvtBroadphase broadphase;
            btCollisionWorld bare(&dispatcher, &broadphase, &configuration);
            // Bullet takes half the edges here, so this is a cube with edges of 1. One shape
            // serves all the objects.
            btBoxShape shape({0.5f, 0.5f, 0.5f});
            std::vector<std::unique_ptr<btCollisionObject>> objects;
            for (int i = 0; i < 5'000; ++i)
            {
                const auto place = PlaceOf(i);
                auto& box = Object::Create("box");
                box.GetTransform().SetPosition(place);
                box.AddComponent<BoxCollider>();
                auto& object = objects.emplace_back(std::make_unique<btCollisionObject>());
                object->setCollisionShape(&shape);
                object->setWorldTransform(btTransform(btQuaternion::getIdentity(), {place.X, place.Y, place.Z}));
                bare.addCollisionObject(object.get());
            }
            // Lets the world run before anything is timed, as the last figure is meant for boxes
            // at rest.
            loop.RunFor(1);
            int hits = 0;
            const double ours = Microseconds(
                [&]
                {
                    // Every 50th box is a target, from 0 to 4,950. The rays start at height 2, so
                    // even the one to box 2,550, straight below at (150, 0, 75), has a direction
                    // that is not zero.
                    for (int i = 0; i < 100; ++i)
                        hits += Physics::Cast({{150, 2, 75}, PlaceOf(i * 50) - Vector3{150, 2, 75}}).has_value();
                });
            const double plain = Microseconds(
                [&]
                {
                    for (int i = 0; i < 100; ++i)
                    {
                        const btVector3 from(150, 2, 75);
                        const auto place = PlaceOf(i * 50);
                        // Bullet wants an end point and not a direction. The ray is drawn out to
                        // 1,000 from its start, well past the edge of the field, so it does not
                        // stop at the target's centre.
                        const auto to = from + (btVector3(place.X, place.Y, place.Z) - from).normalized() * 1000;
                        btCollisionWorld::ClosestRayResultCallback answer(from, to);
                        bare.rayTest(from, to, answer);
                        hits += answer.hasHit();
                    }
                });
            // Both times are for 100 rays, hence the division. The hits are added up over all
            // rounds of both ways, so their number depends on how many rounds there were.
            std::printf("a ray among 5,000 boxes      %8.2f us %8.2f us in bare Bullet (%d hits)\n", ours / 100,
                        plain / 100, hits);
            std::printf("a step of them, all at rest  %8.0f us\n", Microseconds([&] { loop.RunFrame(); }));
        }

        // Times a full build of the mesh and a second one after a small change, then a frame with
        // walkers and a single long path on the result.
        void MeasureWalkers()
        {
            FrameLoop loop(0.02f);
            const MeshShape ground[] = {{.Size = {300, 1, 300}, .Position = {150, -0.5f, 150}}};
            std::vector<NavSource> sources{{MeshShape::Build(ground), {}}};
            const MeshShape house[] = {{.Size = {4, 3, 4}}};
            const auto mesh = MeshShape::Build(house);
            // 20 by 20 houses, 15 apart, all of one shape: number 21 stands at (22, 1, 22), the
            // last at (292, 1, 292).
            for (int i = 0; i < 400; ++i)
                sources.push_back(
                    {mesh, Matrix::Place({static_cast<float>(i % 20) * 15 + 7, 1, static_cast<float>(i / 20) * 15 + 7},
                                         {}, Vector3::One)});
            const auto walked = MakeRef<NavMesh>();
            const Bounds box{{150, 0, 150}, {300, 30, 300}};
            const auto start = std::chrono::steady_clock::now();
            walked->Build(sources, box);
            const std::chrono::duration<double, std::milli> whole = std::chrono::steady_clock::now() - start;
            // Only the last house changes its place. The second build goes to the same NavMesh
            // with the same box, so it can be compared with the first.
            sources.back().Place = Matrix::Place({290, 1, 280}, {}, Vector3::One);
            const auto again = std::chrono::steady_clock::now();
            walked->Build(sources, box);
            const std::chrono::duration<double, std::milli> changed = std::chrono::steady_clock::now() - again;
            std::printf("a mesh of 300 x 300 metres   %8.0f ms, %.0f ms after one house has moved\n", whole.count(),
                        changed.count());

            // Comes before the walkers, which get their destination as soon as they are made.
            Navigation::Use(walked);
            for (int i = 0; i < 200; ++i)
            {
                auto& walker = Object::Create("walker");
                walker.GetTransform().SetPosition(
                    {static_cast<float>(i % 20) * 15, 0, static_cast<float>(i / 20) * 30});
                auto& agent = walker.AddComponent<NavAgent>();
                // So slow that the walkers are still on their way in the last measured frame: 300
                // frames of 0.02 s are 6 s, or a distance of 0.6.
                agent.Speed = 0.1f;
                agent.SetDestination({250, 0, 250});
            }
            std::printf("200 walkers                  %8.0f us\n", Microseconds([&] { loop.RunFrame(); }));
            std::printf("a path across it all         %8.0f us\n",
                        Microseconds([&] { Navigation::FindPath({0, 0, 0}, {299, 0, 299}); }));
        }

        // In real time, as the game runs: the mesh is built beside the frames.
        void MeasureObstacles()
        {
            // Has no fixed step: longestFrame passes 0.016 to each frame and sleeps as long in
            // between, so work on other threads gets real time to finish.
            FrameLoop loop;
            const MeshShape ground[] = {{.Size = {270, 1, 270}, .Position = {135, -0.5f, 135}}};
            const auto mesh = MakeRef<NavMesh>();
            mesh->Build({{MeshShape::Build(ground), {}}}, {{135, 0, 135}, {270, 30, 270}});
            Navigation::Use(mesh);
            auto& world = Object::Create("world");
            // Hangs everything below one parent, so that the whole world can be switched off and
            // on at once further down.
            const auto put = [&](Vector3 place) -> Object&
            {
                auto& thing = Object::Create("thing", &world);
                thing.GetTransform().SetPosition(place);
                return thing;
            };
            // Returns the worst frame and not the best, since a single hitch is what a player
            // would notice. The sleep lies outside the measured span.
            const auto longestFrame = [&](int frames)
            {
                double longest = 0;
                for (int i = 0; i < frames; ++i)
                {
                    const double start = ThreadMilliseconds();
                    loop.RunFrame(0.016f);
                    longest = std::max(longest, ThreadMilliseconds() - start);
                    std::this_thread::sleep_for(std::chrono::milliseconds(16));
                }
                return longest;
            };
            // 25 columns 10 apart and 20 rows 13 apart, from (8, 0, 8) to (248, 0, 255), all on
            // the ground of 270 by 270.
            for (int i = 0; i < 500; ++i)
                put({static_cast<float>(i % 25) * 10 + 8, 0, static_cast<float>(i / 25) * 13 + 8})
                    .AddComponent<NavObstacle>()
                    .Size = {3, 2, 3};
            // The result is dropped: these 250 frames, at least 4 s with the sleeps, give the mesh
            // time to take in the obstacles before the walkers come.
            longestFrame(250);
            for (int i = 0; i < 200; ++i)
            {
                auto& agent = put({static_cast<float>(i % 20) * 10 + 3, 0, static_cast<float>(i / 20) * 26 + 2})
                                  .AddComponent<NavAgent>();
                // The spacing makes every destination the middle of an obstacle: the first walker
                // goes from (3, 0, 2) to (48, 0, 21), where obstacle 29 stands. Whoever changes
                // one grid has to change the other and this step with it.
                agent.SetDestination(agent.NextPosition() + Vector3{45, 0, 19}); // into a building
            }
            std::printf("500 obstacles, 200 walkers   %8.2f ms the longest frame\n", longestFrame(30));
            put({100, 0, 100}).AddComponent<NavObstacle>();
            std::printf("  one more obstacle          %8.2f ms\n", longestFrame(60));
            // Read before the switching, so that the difference at the end counts only the
            // rebuilds which that caused.
            const int version = mesh->Version();
            // Takes out all 501 obstacles and 200 walkers at once, as they are children of this
            // object.
            world.SetActive(false);
            double longest = longestFrame(30);
            world.SetActive(true);
            longest = std::max(longest, longestFrame(30));
            std::printf("  the world off and on       %8.2f ms, %d rebuilds\n", longest, mesh->Version() - version);
        }

        // What 30 decals look for among the meshes of a full map, beside a walk over all renderers.
        void MeasureDecals()
        {
            // The grid's search and the walk over all renderers get the same boxes and the same
            // 10,000 meshes, so the two times can be compared.
            FrameLoop loop(0.02f);
            const MeshShape shape[] = {{.Size = {2, 2, 2}}};
            const auto mesh = MeshShape::Build(shape);
            for (int i = 0; i < 10'000; ++i)
            {
                auto& thing = Object::Create("thing");
                thing.IsStatic = i % 10 < 7; // the rest are the joints of figures
                thing.GetTransform().SetPosition(PlaceOf(i));
                thing.AddComponent<MeshRenderer>().Mesh = mesh;
            }
            int found = 0;
            // Takes the way of searching as a parameter. The frame ahead of the searches is part
            // of both times, so the difference between them, not their ratio, shows what the
            // searches cost.
            const auto forDecals = [&](auto search)
            {
                return Microseconds(
                    [&]
                    {
                        loop.RunFrame();
                        // Steps of 331 spread the boxes over rows and columns: the fifth is at
                        // number 1,324, or (72, 0, 39). The last, 9,599, is still below 10,000.
                        for (int i = 0; i < 30; ++i)
                            search(Bounds{PlaceOf(i * 331), {6, 4, 6}});
                    });
            };
            const double ours = forDecals([&](const Bounds& box)
                                          { RendererGrid::Current().ForEachMesh(box, [&](const auto&) { ++found; }); });
            const double plain = forDecals(
                [&](const Bounds& box)
                {
                    // Looks at each renderer for each box, 30 times 10,000 checks a round. The
                    // cast comes first, so that only meshes are compared with the box.
                    for (const auto* renderer : Renderer::All())
                        found += dynamic_cast<const MeshRenderer*>(renderer) && box.Overlaps(renderer->Box());
                });
            std::printf("30 decals, 10,000 meshes     %8.0f us %8.0f us over all renderers (%d)\n", ours, plain, found);
        }

        void MeasureFigures()
        {
            FrameLoop loop(0.02f);
            Theme::Current(); // the figures name its colours
            // The speed is set on each copy, so that the measured frame has walking figures and
            // not standing ones.
            for (int i = 0; i < 200; ++i)
                Clone(Templates::Find("Figures/Human"))->GetComponent<Animator>()->SetFloat("Speed", 2);
            std::printf("200 walking figures          %8.0f us\n", Microseconds([&] { loop.RunFrame(); }));
        }
    }
}

// Only prints: no limit is checked here, and slow times do not change the exit code.
int main()
{
    Trelvane::Platform::MeasureRays();
    Trelvane::Platform::MeasureWalkers();
    Trelvane::Platform::MeasureObstacles();
    Trelvane::Platform::MeasureDecals();
    Trelvane::Platform::MeasureFigures();
}
