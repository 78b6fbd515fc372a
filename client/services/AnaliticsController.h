#pragma once

#include <map>
#include <string>

namespace Trelvane::Client
{
    // Tells the analytics what players do.
    struct AnaliticsController
    {
        static AnaliticsController& I();

        void Init();
        void Send(const std::string& eventName, const std::map<std::string, std::string>& props);
    };
}
