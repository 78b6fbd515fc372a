#pragma once

#include <functional>

namespace Trelvane::Client
{
    // Whoever lands elsewhere loses the land that he has: he is asked first.
    void LeaveLand(const std::function<void()>& go);
}
