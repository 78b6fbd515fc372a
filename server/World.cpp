#include "server/World.h"

#include <filesystem>

namespace Trelvane::Server
{
    bool World::HasRoom() const
    {
        std::error_code failure;
        const auto disk = std::filesystem::space(Database.File(), failure);
        return failure ||
               disk.available / 100 >= disk.capacity / 10'000 * static_cast<unsigned>(Settings.PercentOfDiskToSpare);
    }
}
