#pragma once

#include <optional>
#include <string>

namespace Trelvane::Platform
{
    // Passwords and the like, in the keyring of the desktop. Where there is none, in sealed files.
    class Credentials
    {
    public:
        static bool Write(const std::string& key, const std::string& text); // false, and a line in the log, if not kept
        static std::optional<std::string> Read(const std::string& key);
        static void Remove(const std::string& key);
    };
}
