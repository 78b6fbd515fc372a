#pragma once

#include <optional>

#include "platform/input/InputEvent.h"

union SDL_Event;

namespace Trelvane::Platform
{
    // What the system tells of a window of this size, in our words; nothing for what the game doesn't care about.
    std::optional<InputEvent> FromSystem(const SDL_Event& event, int width, int height);
}
