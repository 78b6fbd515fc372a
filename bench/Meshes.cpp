// A scene of 5,000 meshes of 50 kinds: how many calls to the GPU it takes and how long the program works on a
// picture. Fails from 200 calls on.

#include <cstdio>

#include "Measure.h"
#include "Stage.h"
#include "platform/world/Camera.h"
#include "platform/world/Light.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/Quality.h"
#include "platform/world/World.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int Count = 5000;
        constexpr int Kinds = 50;
        constexpr int MostCalls = 200;

        int Run()
        {
            Stage stage("Meshes", 64, 36);
            auto& loop = stage.Loop;
            auto& interface = stage.Interface;
            World world(interface);
            Quality::Current().SetLevel(0); // the GPU is a slow one here: as little as possible for it
            auto& camera = Object::Create("Camera").AddComponent<Camera>();
            camera.GetTransform().SetPosition({0, 60, -90});
            camera.GetTransform().LookAt({0, 0, 0});
            auto& sun = Object::Create("Sun").AddComponent<Light>();
            sun.Kind = ELight::Sun;
            sun.GetTransform().SetAngles({50, 30, 0});

            std::vector<Ref<Mesh>> meshes;
            for (int i = 0; i < Kinds; ++i)
            {
                const MeshShape shape{.Kind = EMeshShape::Cylinder, .Taper = static_cast<float>(i) / Kinds, .Sides = 6};
                meshes.push_back(MeshShape::Build({&shape, 1}));
            }
            for (int i = 0; i < Count; ++i)
            {
                auto& renderer = Object::Create("Body").AddComponent<MeshRenderer>();
                renderer.Mesh = meshes[static_cast<size_t>(i % Kinds)];
                renderer.Tint = {static_cast<float>(i % 7) / 7, 0.5f, 1};
                renderer.GetTransform().SetPosition(
                    {static_cast<float>(i % 100) - 50, 0, static_cast<float>(i / 100) - 25});
            }
            loop.RunFor(0.1f);
            const double frame = Microseconds([&] { loop.RunFrame(); });
            const int calls = world.Calls();

            // The naive way: what a call for each mesh costs.
            for (auto* renderer : Renderer::All())
                const_cast<Renderer*>(renderer)->OwnMaterial();
            loop.RunFor(0.1f);
            const double alone = Microseconds([&] { loop.RunFrame(); });

            std::printf("%d meshes of %d kinds\n", Count, Kinds);
            std::printf("%-28s %8.0f us %6d calls\n", "a whole frame", frame, calls);
            std::printf("%-28s %8.0f us %6d calls\n", "  each mesh by itself", alone, world.Calls());
            return calls < MostCalls ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Platform::Run();
}
