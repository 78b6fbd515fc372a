/*
 * Builds a staged scene out of figure templates, loose meshes, a lamp and a decal, lays four
 * camera effects over it and takes one named picture. Stand clones a whole figure, while Place
 * dresses a plain box as a single mesh. The picture is meant for the eye: the checks at the end
 * measure only the boxes of the human's renderers, so neither colours nor effects can sway them.
 */
#include "TestWorld.h"

#include "platform/scenes/Templates.h"
#include "platform/world/effects/Decal.h"
#include "platform/world/effects/ParticleSystem.h"
#include "platform/world/passes/CameraEffects.h"
#include "platform/world/passes/Outline.h"

namespace Trelvane::Platform
{
    class WorldFiguresTest : public TestWorld
    {
    protected:
        static Object& Stand(const char* figure, Vector3 at, float turn, Color tint)
        {
            auto& object = *Clone(Templates::Find(std::string("Figures/") + figure),
                                  {.Position = at, .Rotation = Quaternion::Euler(0, turn, 0)});
            for (auto* renderer : object.GetComponentsBelow<Renderer>())
                renderer->Tint = tint;
            return object;
        }

        static MeshRenderer& Place(const char* mesh, Vector3 at, float turn, Color tint)
        {
            // Put makes an ordinary box first, so position, scale and tint are set there; only
            // then are its mesh and materials exchanged.
            auto& renderer = Put(EMeshShape::Box, at, Vector3::One, tint);
            renderer.Mesh = Resources::Load<Mesh>(std::string("Figures/") + mesh);
            renderer.Materials = {nullptr, Resources::Load<Material>("shaders/Bright")};
            renderer.GetTransform().SetAngles({0, turn, 0});
            return renderer;
        }
    };

    TEST_F(WorldFiguresTest, AnEveningAtTheBase)
    {
        constexpr Color Ours = Color::FromBytes(150, 223, 26), Theirs = Color::FromBytes(223, 26, 100),
                        Plate = Color::FromBytes(215, 222, 235);
        Look({-1.5f, 4.2f, -9}, {0.3f, 0.9f, 0});
        PutGround();
        auto& hero = Stand("Human", {-1.6f, 0, -2.2f}, 150, Plate);
        Stand("Turret", {1.8f, 0, -1.4f}, 60, Ours);
        auto& beetle = Stand("Beetle", {4.2f, 0, 0.6f}, 235, Theirs);
        beetle.AddComponent<Outline>().Color = Theirs;
        // The walls stand at x -7, -4 and -1, three apart, behind the figures.
        for (int i = 0; i < 3; ++i)
            Place("Wall", {static_cast<float>(i) * 3 - 7, 0, 3.2f}, 0, Plate);
        Place("Capsule", {2.2f, 0, 5.5f}, 20, Plate);
        Place("Crystal", {-4.4f, 0, -1}, 0, Color::FromBytes(170, 90, 255)).Glow = {0.3f, 0.1f, 0.5f, 0.6f};
        auto& lamp = Object::Create("Lamp").AddComponent<Light>();
        lamp.Color = {0.65f, 0.35f, 1};
        lamp.Range = 4;
        lamp.Intensity = 2;
        // The lamp hangs 0.9 above the ground and 0.4 nearer to the camera than the crystal at z
        // -1.
        lamp.GetTransform().SetPosition({-4.4f, 0.9f, -1.4f});
        auto& chosen = Object::Create("Chosen").AddComponent<Decal>();
        chosen.GetTransform().SetPosition({-1.6f, 0, -2.2f});
        chosen.Depth = 0.05f;
        chosen.Tint = {0, 1, 1, 0.5f};
        chosen.Size = {1.4f, 1.4f};
        Eye.GetObject().AddComponent<AmbientOcclusion>();
        Eye.GetObject().AddComponent<HeightFog>();
        Eye.GetObject().AddComponent<Bloom>();
        Eye.GetObject().AddComponent<Vignette>();
        Loop.RunFrame();
        Shot("base");

        // The box starts as a single point at the hero's own place, so that the world's origin
        // doesn't become part of it.
        Bounds whole{hero.GetTransform().Position(), {}};
        for (const auto* renderer : hero.GetComponentsBelow<Renderer>())
            whole.Include(renderer->Box());
        EXPECT_NEAR(whole.Least().Y, 0, 0.1f) << "he stands on the ground";
        // Anything from 1.8 to 2.1 passes as his height.
        EXPECT_NEAR(whole.Greatest().Y, 1.95f, 0.15f);
        EXPECT_GT(hero.GetComponentsBelow<MeshRenderer>().size(), 14u);
    }
}
