/*
 * Checks the passes that work on the finished picture, outlines and the fog over the map, by
 * comparing pictures of one fixed scene. The usual course is a plain picture first, then one with
 * the effect, then often one with it off, which has to match the plain one again. That holds only
 * while nothing else changes between the shots, so a test that turns the sun has to turn it back.
 */
#include "platform/world/TestWorld.h"

#include "platform/maths/Maths.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/effects/ParticleSystem.h"
#include "platform/world/passes/CameraEffects.h"
#include "platform/world/passes/FogMask.h"
#include "platform/world/passes/Outline.h"

namespace Trelvane::Platform
{
    class CameraEffectsTest : public TestWorld
    {
    protected:
        // Hero is a member and already exists when this body runs; it is created at the origin and
        // moved to its place at the end.
        CameraEffectsTest()
        {
            Look({0, 5, -11}, {0, 1.2f, 0});
            PutGround();
            // The pairs run from x -6 at z 0 to x 4.4 at z 10, so the scene has depth as well as
            // width.
            for (int i = 0; i < 5; ++i)
            {
                const auto place = static_cast<float>(i);
                Put(EMeshShape::Box, {place * 2.6f - 6, 0.8f, place * 2.5f}, {1.8f, 1.6f, 0.7f},
                    Color::FromBytes(110, 125, 150));
                Put(EMeshShape::Cylinder, {place * 2.6f - 4.8f, 0.7f, place * 2.5f}, {0.5f, 1.4f, 0.5f},
                    Color::FromBytes(70, 80, 105));
            }
            auto& light = Put(EMeshShape::Sphere, {3, 0.6f, -3}, {0.6f, 0.6f, 0.6f}, Color::Cyan);
            light.Materials = {WorldShaders::Bright()};
            Hero.GetTransform().SetPosition({-1, 0.9f, -2.5f});
        }

        static int Differences(const Picture& a, const Picture& b)
        {
            int count = 0;
            // Looks at red and blue of each pixel and adds up how far they are apart: 4 and 3 make
            // 7 and count, 3 and 3 make 6 and don't. Both pictures must have the same size.
            for (size_t i = 0; i < a.Pixels.size(); i += 4)
                count += std::abs(a.Pixels[i] - b.Pixels[i]) + std::abs(a.Pixels[i + 2] - b.Pixels[i + 2]) > 6;
            return count;
        }

        MeshRenderer& Hero = Put(EMeshShape::Capsule, {}, {0.9f, 0.9f, 0.9f}, Color::FromBytes(220, 230, 245));
    };

    TEST_F(CameraEffectsTest, EachEffectChangesThePictureOnlyWhileItIsOn)
    {
        const auto plain = Shot("plain");
        auto& curves = ComponentClass::Of<ColorCurves>();
        const ComponentClass* effects[] = {&ComponentClass::Of<DepthOfField>(),
                                           &ComponentClass::Of<TiltShift>(),
                                           &ComponentClass::Of<AmbientOcclusion>(),
                                           &ComponentClass::Of<Contrast>(),
                                           &ComponentClass::Of<Bloom>(),
                                           &ComponentClass::Of<Vignette>(),
                                           &ComponentClass::Of<EdgeDetection>(),
                                           &ComponentClass::Of<HeightFog>(),
                                           &curves,
                                           &ComponentClass::Of<SunShafts>()};
        for (const auto* kind : effects)
        {
            auto& effect = Eye.GetObject().AddComponent(*kind);
            // Without colour the picture is sure to differ from the plain one.
            if (kind == &curves)
                static_cast<ColorCurves&>(effect).Saturation = 0;
            // The sun now shines towards the camera, so that it stands ahead of it. Sun shafts
            // come last in the list, so no other effect is judged in this light.
            if (kind == &ComponentClass::Of<SunShafts>())
                Sun.GetTransform().LookAt(Sun.GetTransform().Position() - Vector3{0.2f, 0.05f, 1});
            const auto changed = Shot(kind->Name.c_str());
            // Now the camera makes a depth texture whether the effect asked for one or not. If the
            // picture changes, the effect had been reading depth that it never requested.
            Eye.DepthTexture = EDepthTexture::Depth;
            EXPECT_EQ(Differences(Shot(), changed), 0) << kind->Name << " reads a depth that it doesn't ask for";
            Eye.DepthTexture = EDepthTexture::None;
            // The effects are switched off but stay on the camera, so the comparison after the
            // loop also proves that all ten together leave no trace.
            effect.SetEnabled(false);
            EXPECT_GT(Differences(Shot(), changed), 500) << kind->Name;
        }
        Sun.GetTransform().SetAngles({40, 40, 0});
        EXPECT_EQ(Differences(Shot(), plain), 0);
    }

    TEST_F(CameraEffectsTest, OutlinesGoAroundShapesAndThroughWallsWhenAsked)
    {
        auto& outline = Hero.GetObject().AddComponent<Outline>();
        Put(EMeshShape::Box, {-0.6f, 0.4f, -3.5f}, {2, 0.8f, 0.3f}, Color::Gray);
        const float wall = Eye.ToPixels({-1, 0.7f, -3.65f}).Y; // what lies lower is behind it
        const auto count = [&](const char* name)
        {
            const auto shot = Shot(name);
            std::pair<int, int> lines; // above and behind the wall
            // Only the left half is searched, because the bright ball on the right is cyan as well
            // and would be counted as outline.
            for (int y = 0; y < Height; ++y)
                for (int x = 0; x < Width / 2; ++x)
                    if (At(shot, Vector2{static_cast<float>(x), static_cast<float>(y)}) == Color::Cyan)
                        ++(static_cast<float>(y) > wall ? lines.first : lines.second);
            return lines;
        };
        const auto all = count("outline-all");
        EXPECT_GT(all.first, 200);
        EXPECT_GT(all.second, 20);
        // In this mode the line behind the wall has to vanish, while the one above it stays.
        outline.Mode = EOutline::OutlineVisible;
        const auto visible = count("outline-visible");
        EXPECT_GT(visible.first, 200);
        EXPECT_EQ(visible.second, 0);
        outline.SetEnabled(false);
        // With the outline off no cyan is left, so the pixels counted before were its own.
        EXPECT_EQ(count(nullptr), std::pair(0, 0));
    }

    TEST_F(CameraEffectsTest, TheMaskOfAnOutlineLiesOverTheShapeAlone)
    {
        Hero.Tint = Color::Black;
        auto& outline = Hero.GetObject().AddComponent<Outline>();
        // The outline is already on in this picture, so the mask is the only difference to the
        // next.
        const auto plain = Shot();
        outline.Mask = {1, 1, 1, 0.5f};
        const auto hit = Shot("outline-mask");
        const Vector3 body = Hero.GetTransform().Position(), ground{2, 0, -2.5f};
        // A white mask of half strength moves the colour halfway to white: a red of 0.1 would
        // become 0.55.
        EXPECT_NEAR(At(hit, body).R, Lerp(At(plain, body).R, 1, 0.5f), 0.02f);
        EXPECT_EQ(At(hit, ground), At(plain, ground));
    }

    TEST_F(CameraEffectsTest, AnOutlinedMaterialHasALineBesideItsBodyUntilItsShaderIsAnother)
    {
        auto& crate = Put(EMeshShape::Box, {1.5f, 1, -3}, {2, 2, 2}, Color::Gray);
        const auto plain = Shot();
        // A copy, so that the colour and width set here stay out of the shared material.
        const auto material = MakeRef<Material>(*WorldShaders::Get("Outlined"));
        material->Set("_OutlineColor", Color::Green);
        material->Set("_Outline", 0.2f);
        crate.Materials = {material};
        const auto shot = Shot("outlined");
        // The crate's front face ends at x 2.5, so this point is 0.06 beside it, within the line;
        // the next one is the middle of the face, which must keep its colour.
        EXPECT_EQ(At(shot, Vector3{2.56f, 1.5f, -4}), Color::Green);
        EXPECT_EQ(At(shot, Vector3{1.5f, 1, -4}), At(plain, Vector3{1.5f, 1, -4}));

        material->SetShader(WorldShaders::Plain()->Shader());
        EXPECT_EQ(Differences(Shot(), plain), 0);
    }

    TEST_F(CameraEffectsTest, TheMapIsHiddenUntilSomebodyHasBeenThere)
    {
        auto& fog = Eye.GetObject().AddComponent<FogMask>();
        fog.Brush = 5;
        // The first point asked about is about 1.1 from the hero and the second about 24, far
        // beyond a brush of 5. The third lies off the map and has to count as unseen.
        fog.Reveal(Hero.GetTransform().Position());
        EXPECT_TRUE(fog.IsSeen({0, 0, -2}));
        EXPECT_FALSE(fog.IsSeen({20, 0, 10}));
        EXPECT_FALSE(fog.IsSeen({2000, 0, 10}));
        const auto shot = Shot("fog-of-war");
        EXPECT_GT(Brightness(At(shot, {-1.5f, 0, -4})), Brightness(At(shot, {8, 0, 10})) * 3);
        fog.Reveal({1000, 0, 1000}); // beyond the map
        // Hiding covers everything again, including the place revealed at the start.
        fog.Hide();
        EXPECT_FALSE(fog.IsSeen({0, 0, -2}));
    }
}
