/*
 * Finds the expansion file with the highest version in a folder, and tells whether a file is the
 * expected one. FindMain goes by names alone, so the caller still has to pass its result to Check.
 * Check compares the size first, which is cheap, and reads the file only when that agrees.
 */
#include "platform/files/ExpansionFile.h"

#include <array>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <vector>

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <sodium.h>
#include <strings.h>

#include "base/Records.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"

namespace Trelvane::Platform
{
    RECORDS(ExpansionFile)

    namespace
    {
        // Of as much of it as can be read.
        std::string ChecksumOf(const std::string& path)
        {
            crypto_hash_sha256_state state;
            crypto_hash_sha256_init(&state);
            std::ifstream file(path, std::ios::binary);
            std::vector<char> part(64 * 1024);
            // The last part is usually short: read then fails, but gcount still tells how much
            // came. 100000 bytes arrive as 65536 and 34464, and the next turn gets 0 and ends.
            while (file.read(part.data(), std::ssize(part)).gcount() > 0)
                crypto_hash_sha256_update(&state, reinterpret_cast<const uint8_t*>(part.data()),
                                          static_cast<size_t>(file.gcount()));
            std::array<uint8_t, crypto_hash_sha256_BYTES> sum;
            crypto_hash_sha256_final(&state, sum.data());
            return fmt::format("{:02x}", fmt::join(sum, ""));
        }
    }

    std::optional<std::string> ExpansionFile::FindMain(const std::string& folder)
    {
        constexpr std::string_view Start = "main.";
        std::optional<std::string> found;
        long highest = -1;
        for (const auto& path : Files::List(folder.empty() ? Folders::Data() + "/obb" : folder, ".obb"))
        {
            const std::string name = std::filesystem::path(path).filename();
            // Numbers are compared because by name "main.10.obb" comes before "main.9.obb". Names
            // with another start get -1, which is not above the first highest and so is never
            // chosen.
            const long version = name.starts_with(Start) ? std::strtol(name.c_str() + Start.size(), nullptr, 10) : -1;
            if (version > highest)
            {
                highest = version;
                found = path;
            }
        }
        return found;
    }

    std::string ExpansionFile::Check(const std::string& path) const
    {
        const auto size = Files::Size(path);
        if (size < 0)
            return path + ": there is no such file";
        if (size != Size)
            return fmt::format("{}: it has {} bytes in place of {}", path, size, Size);
        // Digits in capitals match too. An empty Sha256 can't match, as a checksum has 64 digits.
        if (strcasecmp(ChecksumOf(path).c_str(), Sha256.c_str()) != 0)
            return path + ": its checksum is another";
        return "";
    }
}
