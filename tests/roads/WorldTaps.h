#pragma once

#include <optional>

#include "platform/maths/Vector3.h"
#include "roads/ScriptedPlayer.h"

// Taps on the world that may miss: for who has other things to do too, and meets windows that open by themselves.
// Those in WorldRoad.h must succeed.
namespace Trelvane::Roads
{
    Platform::Vector3 CentreOf(const Platform::Object& object); // of its first collider

    // Where a point is seen and no widget lies over it: as he looks now, or with the camera turned in search of it.
    std::optional<Platform::Vector2> OpenPixelOf(Platform::Vector3 point);
    std::optional<Platform::Vector2> FindPixel(ScriptedPlayer& player, Platform::Vector3 point);
    std::optional<Platform::Vector2> FindPixel(ScriptedPlayer& player, const Platform::Object& object);

    bool TryTapWorld(ScriptedPlayer& player, const Platform::Object& object, float seconds = 0);
    bool StepTowards(ScriptedPlayer& player, Platform::Vector3 place); // one tap on the ground, on the way there
}
