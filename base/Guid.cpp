#include "base/Guid.h"

#include <random>

#include <fmt/format.h>

namespace Trelvane
{
    std::string NewGuid()
    {
        thread_local std::random_device system;
        return fmt::format("{:08x}{:08x}{:08x}{:08x}", system(), system(), system(), system());
    }
}
