/*
 * Makes a button for each child of Benches, shows the chosen one and flies the main camera about.
 * OnStart builds the buttons, a click leads to Open, and OnFrame turns input into movement.
 * Between frames held_ keeps the pointer's place, from which the next frame of a drag gets its
 * turn.
 */
#include "client/dev/scenes/TestScenes.h"

#include "base/Records.h"
#include "client/core/start/LoadingSystem.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/input/Input.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(TestScenes)

    void TestScenes::SetOrder()
    {
        // "Tests" is at index 4, counted from 0, and Number must say the same if this list
        // changes.
        Scenes::SetOrder({"Start", "Loading", "Lobby", LoadingSystem::MainGameScene, "Tests"});
    }

    void TestScenes::OnStart()
    {
        SceneComponentsExt::InitButton(*ButtonsRoot, "<= Trelvane", [] { LoadingSystem::LoadLoading(false); });
        for (const auto& bench : Benches->Children())
            SceneComponentsExt::InitButton(*ButtonsRoot, bench->Name,
                                           [this, link = Link<Object>(&*bench)] { Open(*link); });
    }

    void TestScenes::Open(Object& bench) const
    {
        for (const auto& other : Benches->Children())
            other->SetActive(&*other == &bench);
        // A bench without an "Eye" is still opened; the camera then stays where it was.
        const auto* eye = bench.Child("Eye");
        if (auto* camera = Camera::Main(); camera && eye)
            SceneComponentsExt::SetPositionAndRotation(camera->GetTransform(), eye->GetTransform());
    }

    void TestScenes::OnFrame()
    {
        constexpr float speed = 12, wheel = 4, turning = 0.2F; // metres a second, metres a step, degrees a pixel

        auto* camera = Camera::Main();
        if (!camera)
            return;
        auto& place = camera->GetTransform();
        // Scaled by the frame's time, so the speed is the same at any frame rate: 0.02 seconds at
        // full axis give 0.24 metres. The wheel counts steps and is not scaled.
        const float way = speed * Clock::FrameSeconds();
        place.SetPosition(place.Position() + place.Right() * (way * Input::Axis("Horizontal")) +
                          place.Forward() * (way * Input::Axis("Vertical") + wheel * Input::Zoom()));
        const auto pointer = Input::PointerPosition();
        const bool isTurning = Input::IsPointerHeld() && !Input::IsPointerOnInterface();
        // The first frame of a drag has no earlier place and just stores one. Without that the
        // view would jump by the way from the last drag's end.
        if (isTurning && held_)
        {
            // A drag by (10, 5) pixels gives a turn of (2, 1), which adds -1 to the first angle
            // and 2 to the second.
            const auto turn = (pointer - *held_) * turning;
            place.SetAngles(place.Angles() + Vector3{-turn.Y, turn.X, 0});
        }
        held_ = isTurning ? std::optional(pointer) : std::nullopt;
    }
}
