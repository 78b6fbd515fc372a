#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Result.h"

namespace Trelvane::Platform
{
    // Whole files. Writing makes the folders that are missing, and never leaves half a file: the new one is
    // written beside the old one and takes its name.
    class Files
    {
    public:
        static Result<std::string> ReadText(const std::string& path);                // without the mark of UTF-8
        static Result<std::string> ReadStart(const std::string& path, size_t count); // at most so many bytes
        static Result<std::vector<uint8_t>> ReadBytes(const std::string& path);

        // Empty when it went well, else the reason.
        static std::string Write(const std::string& path, std::string_view text, bool isPrivate = false);
        static std::string Write(const std::string& path, std::span<const uint8_t> bytes, bool isPrivate = false);
        static std::string Append(const std::string& path, std::string_view text);

        static bool Exists(const std::string& path);
        static bool Delete(const std::string& path);  // a folder with all that is in it; false when there is nothing
        static int64_t Size(const std::string& path); // -1 when there is no such file
        static bool CreateFolder(const std::string& path);

        // The files of one folder whose names end so, without those of its folders; by name.
        static std::vector<std::string> List(const std::string& folder, std::string_view ending = "");
    };
}
