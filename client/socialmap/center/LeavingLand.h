#pragma once

#include <functional>

namespace Trelvane::Client
{
    // Whoever lands elsewhere loses the land that he has: he is asked first, unless he has asked for a new one himself.
    void LeaveLand(const std::function<void()>& go);
}
