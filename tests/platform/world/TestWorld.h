/*
 * Sets up the stage that the world tests share: window, frame loop, input, interface and world,
 * then a camera and a sun. A test places bodies with Put, calls Shot to run a frame and read the
 * window back, and examines single points of that picture with At and Brightness. Nothing new is
 * seen until a frame has run, so changes to the scene belong before Shot.
 */
#pragma once

#include <cstdlib>

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Camera.h"
#include "platform/world/Light.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/Surroundings.h"
#include "platform/world/World.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    // A world that is drawn into a hidden picture, with a sun and a camera that looks at the origin. With SHOTS=folder
    // in the environment its pictures are kept there, to be looked at.
    class TestWorld : public testing::Test
    {
    protected:
        static constexpr int Width = 960, Height = 540;

        // The body runs after all members below are made, so the camera and the sun can be used
        // here.
        TestWorld()
        {
            Look({0, 6, -10}, {0, 1, 0});
            Eye.GetObject().Tag = Camera::MainTag;
            Sun.Kind = ELight::Sun;
            Sun.Color = {1, 0.72f, 0.5f};
            Sun.Intensity = 1.15f;
            Sun.GetTransform().SetAngles({40, 40, 0});
        }

        void Look(Vector3 from, Vector3 to)
        {
            // The position comes first, because LookAt turns the camera from where it stands at
            // that moment.
            Eye.GetTransform().SetPosition(from);
            Eye.GetTransform().LookAt(to);
        }

        static MeshRenderer& Put(EMeshShape kind, Vector3 at, Vector3 size = Vector3::One, Color tint = Color::White)
        {
            auto& renderer = Object::Create(NameOf(kind)).AddComponent<MeshRenderer>();
            renderer.Mesh = MeshShape::Plain(kind);
            renderer.Tint = tint;
            renderer.GetTransform().SetPosition(at);
            renderer.GetTransform().SetScale(size);
            return renderer;
        }

        static MeshRenderer& PutGround()
        {
            auto& ground = Put(EMeshShape::Plane, {}, {400, 1, 400}, Color::FromBytes(170, 112, 76));
            ground.Materials = {Resources::Load<Material>("shaders/Ground")};
            return ground;
        }

        // What the next frame shows.
        Picture Shot(const char* name = nullptr)
        {
            // Each call moves time on by one step of 1/60 second.
            Loop.RunFrame();
            auto shot = (*Screen)->Read();
            const char* folder = std::getenv("SHOTS");
            // A file is written only when both the folder and a name are given; pictures used just
            // for comparing pass no name.
            if (folder && name)
                EXPECT_TRUE(shot.SavePng(std::string(folder) + "/" + name + ".png"));
            return shot;
        }

        static Color At(const Picture& shot, Vector2 pixel) // from the lower left corner
        {
            // Rows are stored from the top, so y is turned over: pixel y 0 is row 539 of a picture
            // 540 high. Fractions are cut off, and the pixel must lie inside the picture.
            const auto x = static_cast<size_t>(pixel.X),
                       y = static_cast<size_t>(shot.Height) - 1 - static_cast<size_t>(pixel.Y);
            const auto* bytes = &shot.Pixels[(y * static_cast<size_t>(shot.Width) + x) * 4];
            return Color::FromBytes(bytes[0], bytes[1], bytes[2]);
        }
        // The point is projected with the camera as it is now, not as it was when the picture was
        // taken, so read a picture before moving the camera.
        Color At(const Picture& shot, Vector3 point) const { return At(shot, Eye.ToPixels(point).XY()); }

        static float Brightness(Color color) { return (color.R + color.G + color.B) / 3; }

        // The order of these members matters: they are made from top to bottom and destroyed in
        // reverse. The interface takes the window, the world takes the interface, and the camera
        // and sun are created when all of these exist.
        Result<std::unique_ptr<Window>> Screen = Window::Open({"World", Width, Height, true});
        FrameLoop Loop{1.0f / 60};
        Input Keys;
        Interface Canvases{**Screen};
        World Drawn{Canvases};
        Camera& Eye = Object::Create("Camera").AddComponent<Camera>();
        Light& Sun = Object::Create("Sun").AddComponent<Light>();
    };
}
