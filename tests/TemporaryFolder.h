/*
 * Makes a uniquely named folder under the system's temporary one and removes it with all it holds
 * when the object dies.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace Trelvane
{
    // A new empty folder that goes with the test.
    class TemporaryFolder
    {
    public:
        // mkdtemp writes the final letters over the six X in place, so path_ holds the real name
        // afterwards.
        TemporaryFolder() : path_(std::filesystem::temp_directory_path() / "trelvane.XXXXXX")
        {
            ::mkdtemp(path_.data());
        }
        TemporaryFolder(const TemporaryFolder&) = delete;
        ~TemporaryFolder() { std::filesystem::remove_all(path_); }

        const std::string& Path() const { return path_; }
        std::string Path(const std::string& name) const { return path_ + "/" + name; }

    private:
        std::string path_;
    };
}
