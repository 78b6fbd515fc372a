#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Trelvane::Platform
{
    // Texts in encrypted files that only their owner can read. The key lies in a file of its own, elsewhere: who
    // gets hold of the folder alone learns nothing.
    class SealedFiles
    {
    public:
        SealedFiles(std::string folder, std::string keyFile) : folder_(std::move(folder)), keyFile_(std::move(keyFile))
        {
        }

        std::string Write(std::string_view name, std::string_view text) const; // empty, or why not
        std::optional<std::string> Read(std::string_view name) const;          // nothing for an absent or damaged one
        bool Remove(std::string_view name) const;

    private:
        std::string PathOf(std::string_view name) const;

        std::string folder_;
        std::string keyFile_;
    };
}
