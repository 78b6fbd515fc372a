#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/Fields.h"

namespace Trelvane::Platform
{
    // A large file that comes apart from the program, known by its size and its checksum.
    struct ExpansionFile
    {
        int64_t Size = 0;   // in bytes
        std::string Sha256; // in hexadecimal digits; without it no file is the right one

        FIELDS(Size, Sha256)

        // The path of "main.<version>.obb", of the highest version; none until it is there. Without a folder it is
        // looked for in "obb" among the player's files.
        static std::optional<std::string> FindMain(const std::string& folder = "");

        // Empty when the file at the path is this one, else the reason. Reads all of it: a matter for Workers.
        std::string Check(const std::string& path) const;
    };
}
