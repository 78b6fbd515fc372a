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

        // The one that its own variable names, else one for this program in the shared one, else in the home folder.
        fs::path Standard(const char* own, const char* shared, const char* inHome)
        {
            if (const auto folder = Variable(own); !folder.empty())
                return folder;
            if (const auto folder = Variable(shared); !folder.empty())
                return fs::path(folder) / "trelvane";
            return fs::path(Variable("HOME")) / inHome / "trelvane";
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
            data = Standard("TRELVANE_DATA", "XDG_DATA_HOME", ".local/share");
        std::error_code error; // who then writes there hears of it
        fs::create_directories(data, error);
        return data;
    }

    void Folders::SetData(const std::string& folder)
    {
        const std::lock_guard guard(lock);
        data = folder;
    }

    std::string Folders::Keys()
    {
        return Standard("TRELVANE_KEYS", "XDG_CONFIG_HOME", ".config");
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
