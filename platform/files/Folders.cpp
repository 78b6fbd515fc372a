#include "platform/files/Folders.h"

#include <cstdlib>
#include <filesystem>
#include <mutex>

namespace Trelvane::Platform
{
    namespace
    {
        namespace fs = std::filesystem;

        std::mutex lock;
        std::string data;

        std::string Variable(const char* name)
        {
            const char* value = std::getenv(name);
            return value ? value : "";
        }

        fs::path StandardData()
        {
            if (const auto own = Variable("TRELVANE_DATA"); !own.empty())
                return own;
            if (const auto shared = Variable("XDG_DATA_HOME"); !shared.empty())
                return fs::path(shared) / "trelvane";
            return fs::path(Variable("HOME")) / ".local/share/trelvane";
        }
    }

    std::string Folders::Assets()
    {
        std::error_code error;
        return fs::read_symlink("/proc/self/exe", error).parent_path().parent_path() / "assets";
    }

    std::string Folders::Working()
    {
        std::error_code error;
        return fs::current_path(error);
    }

    std::string Folders::Data()
    {
        const std::lock_guard guard(lock);
        if (data.empty())
            data = StandardData();
        std::error_code error; // who then writes there hears of it
        fs::create_directories(data, error);
        return data;
    }

    void Folders::SetData(const std::string& folder)
    {
        const std::lock_guard guard(lock);
        data = folder;
    }

    std::string Folders::Below(const std::string& folder, const std::string& path)
    {
        const fs::path relative = path;
        if (relative.empty() || relative.is_absolute() || path.find('\0') != std::string::npos)
            return "";
        for (const auto& part : relative)
            if (part == ".." || part == ".")
                return "";
        return fs::path(folder) / relative;
    }
}
