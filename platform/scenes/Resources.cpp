#include "platform/scenes/Resources.h"

#include <algorithm>
#include <filesystem>
#include <mutex>

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"

namespace Trelvane::Platform
{
    namespace
    {
        namespace fs = std::filesystem;

        struct Store
        {
            std::recursive_mutex Lock; // a resource may load others
            std::vector<std::string> Folders;
            std::map<std::pair<std::string, std::string>, ResourceFile> Files; // by ending and lower path
            std::map<std::pair<std::type_index, std::string>, std::shared_ptr<void>> Loaded;
            bool IsListed = false;

            void List()
            {
                if (std::exchange(IsListed, true))
                    return;
                Files.clear();
                ListFolder(Folders::Assets());
                for (const auto& folder : Folders)
                    ListFolder(folder);
            }

            void ListFolder(const fs::path& folder)
            {
                std::error_code error;
                for (fs::recursive_directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
                {
                    auto path = entry->path().lexically_relative(folder);
                    const std::string ending = entry->is_directory() ? "/" : path.extension().string();
                    if (ending != "/")
                        path.replace_extension();
                    Files[{ending, Resources::Key(path.string())}] = {path.string(), entry->path().string()};
                }
                if (error)
                    EngineLog::Error(
                        fmt::format("The assets in {} can't be listed: {}", folder.string(), error.message()));
            }
        };

        Store& TheStore()
        {
            static Store store;
            return store;
        }
    }

    std::string Resources::Key(std::string_view path)
    {
        std::string key(path);
        for (char& sign : key)
            sign = sign >= 'A' && sign <= 'Z' ? static_cast<char>(sign + 32) : sign;
        while (key.ends_with('/'))
            key.pop_back();
        return key;
    }

    void Resources::AddFolder(const std::string& folder)
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        store.Folders.push_back(folder);
        store.IsListed = false;
    }

    void Resources::RemoveFolder(const std::string& folder)
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        std::erase(store.Folders, folder);
        store.IsListed = false;
    }

    std::optional<ResourceFile> Resources::Find(std::string_view path, std::string_view ending)
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        store.List();
        const auto found = store.Files.find({std::string(ending), Key(path)});
        return found == store.Files.end() ? std::nullopt : std::optional(found->second);
    }

    std::vector<ResourceFile> Resources::FindAll(std::string_view folder, std::string_view ending)
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        store.List();
        const auto start = Key(folder) + (folder.empty() ? "" : "/");
        std::vector<ResourceFile> all;
        for (auto file = store.Files.lower_bound({std::string(ending), start});
             file != store.Files.end() && file->first.first == ending && file->first.second.starts_with(start); ++file)
            all.push_back(file->second);
        return all;
    }

    std::shared_ptr<void> Resources::Load(std::string_view path, std::string_view ending, std::type_index kind,
                                          Loader loader)
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        auto [known, isNew] = store.Loaded.try_emplace({kind, Key(path)});
        if (!isNew)
            return known->second;

        const auto file = Find(path, ending);
        auto loaded = file ? loader(*file) : Failure{"it is absent"};
        if (loaded)
            known->second = *std::move(loaded);
        else
            EngineLog::Warning(fmt::format("Resource {}{}: {}", path, ending, loaded.Error()));
        return known->second;
    }

    void Resources::FreeUnused()
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        std::erase_if(store.Loaded, [](const auto& entry) { return entry.second.use_count() == 1; });
    }

    void Resources::Forget()
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        store.Loaded.clear();
        store.IsListed = false;
    }
}
