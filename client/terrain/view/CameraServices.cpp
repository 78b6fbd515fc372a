/*
 * Sets up the main camera and the frame limit for callers that need no rig: all of it is static.
 * The camera is reached through MainCamera, which OnWake fills; without it the projection and
 * render calls do nothing and the screen test for a world point says no. The frame limits work
 * without a camera.
 */
#include "client/terrain/view/CameraSystem.h"

#include "client/terrain/view/DayControl.h"
#include "platform/device/Screen.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int Smooth = 60, Plain = 30, Waiting = 20, Unlimited = -1; // frames a second

        Vector2 ScreenSize()
        {
            const auto [width, height] = Screen::Size();
            return {static_cast<float>(width), static_cast<float>(height)};
        }

        void SetProjection(bool isOrthographic, float near, bool hasFog, Color sky)
        {
            if (!CameraSystem::MainCamera)
                return;
            CameraSystem::MainCamera->Near = near;
            CameraSystem::MainCamera->IsOrthographic = isOrthographic;
            if (auto* fog = CameraSystem::MainCamera->GetComponent<HeightFog>())
                fog->SetEnabled(hasFog);
            DayControl::SetSkyColor(sky);
        }
    }

    void CameraSystem::SetCameraPerspective()
    {
        constexpr float near = 0.1F;
        SetProjection(false, near, PlayerOptions::I().GlobalFog, NormalColor);
    }

    void CameraSystem::SetCameraOrthographic()
    {
        // A flat projection may begin behind the camera: with -9, what stands up to 9 metres
        // behind it is still drawn.
        constexpr float near = -9;
        SetProjection(true, near, false, BlackColor);
    }

    void CameraSystem::SetRender(ERenderPath render)
    {
        if (MainCamera)
            MainCamera->RenderPath = render;
    }

    bool CameraSystem::IsInScreen(Vector3 worldPos, float border)
    {
        return MainCamera && IsInScreenUI(MainCamera->ToPixels(worldPos).XY(), border);
    }

    bool CameraSystem::IsInScreenUI(Vector2 screenPos, float border)
    {
        const auto size = ScreenSize();
        // On a screen 1920 wide a border of 100 accepts X from 100 to 1820, both included.
        return screenPos.X >= border && screenPos.X <= size.X - border && screenPos.Y >= border &&
               screenPos.Y <= size.Y - border;
    }

    bool CameraSystem::IsCameraInBattleRadius(Vector2 screenPos)
    {
        constexpr float left = 0.2F, right = 0.8F, bottom = 0.3F, top = 0.8F;

        const auto size = ScreenSize();
        // These are shares of the screen: at 1000 by 2000 pixels the field is X 200 to 800 and Y
        // 600 to 1600.
        const float x = screenPos.X / size.X, y = screenPos.Y / size.Y;
        return x >= left && x <= right && y >= bottom && y <= top;
    }

    void CameraSystem::EnableEffect(const ComponentClass& kind, bool show)
    {
        const auto* camera = MainCamera ? MainCamera.Get() : Camera::Main();
        if (!camera)
            return Log::Error("EnableEffect " + kind.Name + ": MainCamera == null");
        // Classes are compared by address, so a derived kind is not found, and only the first
        // match is switched.
        for (const auto& component : camera->GetObject().Components())
            if (&component->Class() == &kind)
                return component->SetEnabled(show);
        Log::Error("No " + kind.Name + " on camera");
    }

    void CameraSystem::SetFPS(int frames)
    {
        MostFrames = frames;
        FrameLoop::SetMostFramesASecond(frames);
    }

    void CameraSystem::SetFPSMax()
    {
        SetFPS(Unlimited);
    }

    void CameraSystem::SetFPSNorm()
    {
        SetFPS(PlayerOptions::I().FPS60 ? Smooth : Plain);
    }

    void CameraSystem::SetFPS60()
    {
        SetFPS(Smooth);
    }

    void CameraSystem::SetFPS30()
    {
        SetFPS(Plain);
    }

    void CameraSystem::SetFPSLoad()
    {
        SetFPS(Plain);
    }

    void CameraSystem::SetFPSWait()
    {
        // The last limit asked for holds; to get back to the player's own choice SetFPSNorm must
        // be called again.
        SetFPS(Waiting);
    }
}
