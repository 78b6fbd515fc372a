/*
 * Builds scenes of particles, lines, marks and trails and checks them in two ways: by the colours
 * at chosen points of a rendered picture, and by counting particles or points after a known time.
 * Effects live through frames, so the loop must run before a picture shows them. Tests that need
 * no picture make do with a plain loop.
 */
#include "TestWorld.h"

#include "platform/interface/Canvas.h"
#include "platform/maths/Maths.h"
#include "platform/world/effects/Decal.h"
#include "platform/world/effects/Lightning.h"
#include "platform/world/effects/LineRenderer.h"
#include "platform/world/effects/ParticleSystem.h"
#include "platform/world/effects/Trail.h"

namespace Trelvane::Platform
{
    namespace
    {
        // The object is put in place before the component is added, so the effect starts out at
        // its position.
        template <class T>
        T& Make(Vector3 at)
        {
            Object& object = Object::Create(ComponentClass::Of<T>().Name);
            object.GetTransform().SetPosition(at);
            return object.AddComponent<T>();
        }
    }

    class WorldEffectsTest : public TestWorld
    {
    protected:
        // The first list holds the colours, the second the opacity, which goes from 1 at birth to
        // 0 at the end.
        static Gradient Fading(Color from, Color to) { return {{{0, from}, {1, to}}, {{0, 1}, {1, 0}}}; }
    };

    TEST_F(WorldEffectsTest, ParticlesLinesMarksAndDissolvingBodies)
    {
        Look({0, 4.6f, -8.5f}, {0.3f, 0.4f, 0});
        PutGround();
        auto& fire = Make<ParticleSystem>({-4, 0, 0});
        fire.Rate = 80;
        fire.Size = 0.45f;
        fire.Speed = 2;
        fire.SourceSize = {0.6f, 0, 0.6f};
        fire.Angle = 12;
        fire.Colors = Fading({1, 0.6f, 0.15f}, {0.9f, 0.1f, 0.05f});
        auto& dust = Make<ParticleSystem>({-1.9f, 0.1f, 0});
        dust.Materials = {Resources::Load<Material>("shaders/Smoke")};
        dust.Color = {0.8f, 0.6f, 0.45f, 0.5f};
        dust.Size = 1;
        dust.Speed = 0.7f;
        dust.Life = 2;
        // White at both ends leaves the hue to Color, so just the opacity changes over a
        // particle's life.
        dust.Colors = Fading(Color::White, Color::White);
        dust.Sizes = Curve::Straight(0, 0.5f, 1, 1.8f);
        auto& sparks = Make<ParticleSystem>({0.2f, 0.5f, -1});
        sparks.Source = EParticleSource::Ball;
        sparks.Rate = 60;
        sparks.Speed = 4;
        sparks.Size = 0.08f;
        sparks.Stretch = 0.05f;
        sparks.Gravity = {0, -9.8f, 0};
        sparks.Color = Color::FromBytes(255, 209, 89);

        auto& path = Make<LineRenderer>({});
        path.Materials = {Resources::Load<Material>("shaders/Dashes")};
        path.IsFlat = true;
        path.PictureLength = 0.5f;
        path.Width = 0.12f;
        path.Tint = Color::Cyan;
        // 41 points, 0.25 apart, lead from -5 to 5 in a wave around z = -3.
        for (int i = 0; i <= 40; ++i)
            path.Points.push_back(
                {static_cast<float>(i) * 0.25f - 5, 0.02f, std::sin(static_cast<float>(i) * 0.3f) - 3});
        auto& ring = Make<Decal>({2.2f, 0, -1});
        ring.Sprite = Resources::Load<Sprite>("frames/CardLive");
        ring.Size = {1.6f, 1.6f};
        auto& mark = Make<Decal>({2.2f, 0, -1});
        mark.Tint = {0, 1, 1, 0.35f};
        mark.Depth = ring.Depth = 0.05f;
        Put(EMeshShape::Capsule, {2.2f, 0.5f, -1}, {0.5f, 0.5f, 0.5f});

        auto& lightning = Make<Lightning>({});
        // The lightning keeps pointers to the spheres' transforms, so the spheres must stay as
        // long as it does.
        for (const Vector3 at : {Vector3{3.6f, 0.5f, 2}, {4.4f, 2, 1}, {5.4f, 1, 2}, {5, 0.2f, 0}})
            lightning.Targets.push_back(&Put(EMeshShape::Sphere, at, {0.3f, 0.3f, 0.3f}).GetTransform());

        float progress = 0.55f;
        float x = -3;
        for (const char* name : {"DissolveBuilding", "DissolveFire", "DissolveIce", "DissolveElectro"})
        {
            // x and progress grow with each body: the boxes stand at -1.4, 0.2, 1.8 and 3.4,
            // dissolved by 0.58 up to 0.67.
            auto& body =
                Put(EMeshShape::Box, {x += 1.6f, 0.6f, 3}, {1.2f, 1.2f, 1.2f}, Color::FromBytes(120, 135, 160));
            body.Materials = {Resources::Load<Material>(std::string("shaders/") + name)};
            body.OwnMaterial().Set("_Progress", progress += 0.03f);
        }
        auto& blade = Make<Trail>({});
        blade.Tint = {1, 0.3f, 0.6f};
        blade.Width = 0.3f;
        // A trail needs movement over several frames. The same 25 frames, 1.25 seconds in all,
        // give the particles time to come out before the picture is taken.
        for (int i = 0; i < 25; ++i)
        {
            const float angle = static_cast<float>(i) * 12;
            blade.GetTransform().SetPosition({4 + Cos(angle), 1 + Sin(angle) * 0.3f, -3 + Sin(angle)});
            Loop.RunFrame(0.05f);
        }
        const auto shot = Shot("effects");
        EXPECT_GT(At(shot, {-4, 0.5f, 0}).R, 0.8f);
        // This is 0.77 left of the ring's centre, just inside its half width of 0.8, so the point
        // falls on the border of the frame.
        const Color onFrame = At(shot, {1.43f, 0, -1});
        EXPECT_GT(onFrame.B, onFrame.R * 2) << "the frame lies on the ground";
    }

    TEST(ParticleSystemTest, ParticlesComeAsAskedAndGoInTime)
    {
        FrameLoop loop(0.05f);
        auto& system = Make<ParticleSystem>({});
        system.Rate = 10;
        system.Life = 0.5f;
        system.Variety = 0;
        loop.RunFor(2);
        // Ten a second, each living half a second, makes five at a time; one more or less depends
        // on where the frames fall. Without variety all live equally long.
        EXPECT_NEAR(system.Count(), 5, 1);
        system.Emits = false;
        // Longer than a life, so the last particle is gone; yet a system that has stopped emitting
        // still counts as playing.
        loop.RunFor(0.6f);
        EXPECT_FALSE(system.HasParticles());
        EXPECT_TRUE(system.IsPlaying());

        system.Emits = true;
        system.Loops = false;
        system.Duration = 1;
        system.Burst = 20;
        system.Rate = 0;
        system.Play();
        // The burst comes within Play() itself, before any frame.
        EXPECT_EQ(system.Count(), 20);
        // This passes both the duration of 1 and the life of 0.5, and without looping the system
        // ends by itself.
        loop.RunFor(1.1f);
        EXPECT_FALSE(system.IsPlaying());
        EXPECT_FALSE(system.HasParticles());
    }

    TEST_F(WorldEffectsTest, OnACanvasIconsFlyToTheirTarget)
    {
        // A plain background keeps the sky from adding to the yellow pixels counted below.
        Eye.Background = EBackground::Color;
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& target = Object::Create("Purse", &canvas).AddComponent<Rectangle>();
        target.SetPosition({600, 200});
        auto& start = Object::Create("Start", &canvas).AddComponent<Rectangle>();
        start.SetPosition({-600, -200});
        Loop.RunFrame();
        auto& icons = start.GetObject().AddComponent<ParticleSystem>();
        icons.Picture = Resources::Load<Sprite>("frames/Disc");
        icons.Color = Color::Yellow;
        icons.Rate = 0;
        icons.Source = EParticleSource::Ball;
        icons.SourceSize = {100, 100, 0};
        icons.Speed = 300;
        icons.Life = 10;
        icons.Size = 40;
        icons.Drag = 1.5f;
        icons.Pull = 1500;
        icons.Target = &target.GetTransform();
        icons.Emit(12);
        // At 300 a second the start covers about 90 of the 1265 units to the target, so the icons
        // are still on their way in the picture.
        Loop.RunFrame(0.3f);
        const auto shot = Shot("icons");
        int yellow = 0;
        // A pixel has four bytes; strong red with little blue counts as yellow here.
        for (size_t i = 0; i < shot.Pixels.size(); i += 4)
            yellow += shot.Pixels[i] > 200 && shot.Pixels[i + 2] < 60;
        EXPECT_GT(yellow, 800);
        // At most 3 more seconds pass, far less than the icons' life of 10, so they can vanish by
        // arriving but not by age.
        for (int i = 0; i < 60 && icons.HasParticles(); ++i)
            Loop.RunFrame(0.05f);
        EXPECT_FALSE(icons.HasParticles()) << "all have arrived";
    }

    TEST(LineRendererTest, ALineKeepsThePointsThatShapeIt)
    {
        const FrameLoop loop;
        auto& line = Make<LineRenderer>({});
        line.Points = {{0, 0, 0}, {1, 0.01f, 0}, {2, 0, 0}, {2, 0, 1}, {2, 0, 2}, {5, 0, 2}};
        // The second point is 0.01 off the straight line, less than the 0.05 allowed, and {2, 0,
        // 1} lies right between its neighbours, so both go while the corners stay. The length is
        // then 2 + 2 + 3.
        line.Simplify(0.05f);
        EXPECT_EQ(line.Points, (std::vector<Vector3>{{0, 0, 0}, {2, 0, 0}, {2, 0, 2}, {5, 0, 2}}));
        EXPECT_FLOAT_EQ(line.Length(), 7);
    }
}
