#include "server/World.h"

#include <algorithm>
#include <filesystem>

namespace Trelvane::Server
{
    bool World::HasRoom() const
    {
        constexpr uintmax_t mostForOne = 200 << 20; // bytes: a large disk has room long before it has percents

        std::error_code failure;
        const auto disk = std::filesystem::space(Database.File(), failure);
        const auto percent = std::min(disk.capacity / 100, mostForOne);
        return failure || disk.available >= percent * static_cast<unsigned>(Settings.PercentOfDiskToSpare);
    }
}
