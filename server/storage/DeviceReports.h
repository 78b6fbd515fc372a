#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "server/storage/Database.h"

namespace Trelvane::Common
{
    struct DeviceStatistic;
}

namespace Trelvane::Server
{
    // How fast the game runs on the players' devices: the latest report of each player.
    class DeviceReports
    {
    public:
        explicit DeviceReports(Database& database);

        bool Save(const std::string& player, const Common::DeviceStatistic& report); // false for a huge one
        std::vector<Ref<Common::DeviceStatistic>> Latest();

    private:
        Database& database_;
    };
}
