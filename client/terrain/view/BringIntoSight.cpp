/*
 * Turns the camera towards a thing near the hero when it is off the screen or covered by the
 * interface. Each thing gets this once: shown remembers those already turned to.
 */
#include "client/terrain/view/BringIntoSight.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "client/core/InputManager.h"
#include "client/core/Statics.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/help/HintsAside.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Client
{
    namespace
    {
        std::vector<Link<const Transform>> shown;
        RESETS(Map, shown)

        bool IsUnderPanel(Vector3 point)
        {
            constexpr float border = 40;

            const HintsAside hints;
            const auto* camera = Camera::Main();
            if (!camera->IsOnScreen(point, border))
                return true;
            // An element with an InputManager does not count as cover; any other one at that pixel
            // does.
            const auto* touched = Interface::Current().At(camera->ToPixels(point).XY());
            return touched && !touched->GetComponent<InputManager>();
        }
    }

    void BringIntoSight(const Transform& thing)
    {
        constexpr float arrived = 7; // metres

        const auto& camera = CameraSystem::I;
        const auto way = thing.Position() - PlayerLinks::PlayerPosition;
        if (!camera || !Camera::Main() || camera->ViewMode() == ECameraMode::TacticMode || way.Length() > arrived ||
            std::ranges::find(shown, &thing, &Link<const Transform>::Get) != shown.end() ||
            !IsUnderPanel(thing.Position()))
            return;
        RemoveDead(shown);
        // Noted only when the view really turns, so a thing that was in plain sight can still be
        // turned to later.
        shown.emplace_back(&thing);
        TurnViewTo(thing);
    }

    // Needs a live CameraSystem, which it does not test. The angle is measured from Z towards X: a
    // thing straight along X gives 90 degrees, one along Z gives 0.
    void TurnViewTo(const Transform& thing)
    {
        const auto way = thing.Position() - PlayerLinks::PlayerPosition;
        CameraSystem::I->Rotate(std::atan2(way.X, way.Z) / RadiansInDegree);
    }
}
