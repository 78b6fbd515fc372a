/*
 * Works out where the program's folders lie, from the environment and the place of the program. A
 * folder in a TRELVANE variable is taken as it is, while "trelvane" is added to an XDG or home
 * folder. The data folder is kept once found, under a lock, until SetData replaces it; the others
 * are worked out at each call.
 */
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

        // One for this program in the folder that the variable names, else in the home folder.
        fs::path Usual(const char* shared, const char* inHome)
        {
            const auto folder = Variable(shared);
            return (folder.empty() ? fs::path(Variable("HOME")) / inHome : fs::path(folder)) / "trelvane";
        }

        fs::path UsualData()
        {
            return Usual("XDG_DATA_HOME", ".local/share");
        }

        fs::path NamedOr(const char* variable, const fs::path& usual)
        {
            const auto folder = Variable(variable);
            return folder.empty() ? usual : fs::path(folder);
        }
    }

    std::string Folders::Assets()
    {
        std::error_code error;
        // Goes up twice from the program: /opt/game/bin/program leads to /opt/game/assets.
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
        // Empty means not chosen yet, so SetData with an empty text makes the next call ask the
        // environment again.
        if (data.empty())
            data = NamedOr("TRELVANE_DATA", UsualData());
        std::error_code error; // who then writes there hears of it
        fs::create_directories(data, error);
        return data;
    }

    void Folders::SetData(const std::string& folder)
    {
        const std::lock_guard guard(lock);
        data = folder;
    }

    bool Folders::IsDataUsual()
    {
        std::error_code error;
        // Compares the folders on the disk, not their spelling, so a link to the usual folder
        // counts as usual. Data makes its own folder first; if the usual one doesn't exist, the
        // answer is false.
        return fs::equivalent(Data(), UsualData(), error);
    }

    std::string Folders::Keys()
    {
        return NamedOr("TRELVANE_KEYS", Usual("XDG_CONFIG_HOME", ".config"));
    }

    std::string Folders::Below(const std::string& folder, const std::string& path)
    {
        const fs::path relative = path;
        // An absolute path would replace the folder when joined, and a null character would cut
        // the path short in system calls.
        if (relative.empty() || relative.is_absolute() || path.find('\0') != std::string::npos)
            return "";
        // "a/b" below "/d" gives "/d/a/b", while "a/../b" is refused even though it would stay
        // inside.
        for (const auto& part : relative)
            if (part == ".." || part == ".")
                return "";
        return fs::path(folder) / relative;
    }
}
