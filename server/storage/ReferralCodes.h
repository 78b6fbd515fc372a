#pragma once

#include <optional>
#include <string>

#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // Whose code is which, and the devices on which a newcomer was welcomed. Letter case does not make another code.
    class ReferralCodes
    {
    public:
        explicit ReferralCodes(Database& database);

        std::optional<std::string> FindPlayer(const std::string& code);
        void Set(const std::string& player, const std::string& code); // one that nobody else has

        bool IsDeviceKnown(const std::string& device);
        void AddDevice(const std::string& device);

    private:
        Database& database_;
    };
}
