/*
 * Finds asset files by path and ending, and shares each loaded resource among all who ask for it.
 * One store, behind one lock, holds a list of files, made at the first search and again after the
 * folders change, and the loaded values by type and path. Load enters its mark in the store, reads
 * with the lock released and then puts the value in; other threads that want the same resource
 * wait for that.
 */
#include "platform/scenes/Resources.h"

#include <algorithm>
#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <thread>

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
            struct Entry
            {
                std::shared_ptr<void> Value;
                // The default id means that reading is over, whether it brought a value or not.
                std::thread::id Reader; // while it is being read
            };

            // Recursive because Load calls Find while it holds the lock. That kind of mutex needs
            // condition_variable_any.
            std::recursive_mutex Lock;
            std::condition_variable_any Read;
            std::vector<std::string> Folders;
            std::map<std::pair<std::string, std::string>, ResourceFile> Files; // by ending and lower path
            std::map<std::pair<std::type_index, std::string>, Ref<Entry>> Loaded;
            bool IsListed = false;

            void List()
            {
                if (std::exchange(IsListed, true))
                    return;
                Files.clear();
                // The order decides who wins: a later folder overwrites the entry of an earlier
                // one with the same key.
                ListFolder(Folders::Assets());
                for (const auto& folder : Folders)
                    ListFolder(folder);
            }

            void ListFolder(const fs::path& folder)
            {
                std::error_code error;
                // An error ends the walk; what was listed up to then stays in use.
                for (fs::recursive_directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
                {
                    auto path = entry->path().lexically_relative(folder);
                    const std::string ending = entry->is_directory() ? "/" : path.extension().string();
                    // "Base/Perks/Aim.png" is split into "Base/Perks/Aim" and ".png". A folder
                    // keeps its name whole, even with a dot in it.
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
        // Only the letters A to Z are changed, and other bytes stay as they are: "Base/Perks/"
        // becomes "base/perks".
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
        // The slash keeps "base/perks" from matching "base/perks2/aim". An empty folder name takes
        // in all files of the ending.
        const auto start = Key(folder) + (folder.empty() ? "" : "/");
        std::vector<ResourceFile> all;
        // The keys are sorted by ending and then by path, so the matches lie in one run that
        // starts here.
        for (auto file = store.Files.lower_bound({std::string(ending), start});
             file != store.Files.end() && file->first.first == ending && file->first.second.starts_with(start); ++file)
            all.push_back(file->second);
        return all;
    }

    Result<std::shared_ptr<void>> Resources::Read(Loader loader, const ResourceFile& file)
    {
        // An exception that left Load would leave Reader set, and the threads waiting for this
        // entry would not wake.
        try
        {
            return loader(file);
        }
        catch (const std::exception& exception)
        {
            return Failure{exception.what()};
        }
    }

    std::shared_ptr<void> Resources::Load(std::string_view path, std::string_view ending, std::type_index kind,
                                          Loader loader)
    {
        auto& store = TheStore();
        std::unique_lock guard(store.Lock);
        auto& known = store.Loaded[{kind, Key(path)}];
        if (const auto entry = known)
        {
            // The loader has asked, perhaps by way of others, for what this same thread is still
            // reading. Waiting would last forever, so it gets the empty value.
            if (entry->Reader == std::this_thread::get_id())
                EngineLog::Error(fmt::format("Resource {}{}: it needs itself", path, ending));
            else
                store.Read.wait(guard, [&] { return entry->Reader == std::thread::id(); });
            return entry->Value;
        }

        // Reading takes its time, and may ask for other resources: the store stays open to all.
        const auto entry = known = MakeRef<Store::Entry>();
        // Marked before the lock is released, so that whoever finds the entry from now on waits.
        // The local entry keeps it alive even if Forget clears the store meanwhile.
        entry->Reader = std::this_thread::get_id();
        const auto file = Find(path, ending);
        guard.unlock();
        auto loaded = file ? Read(loader, *file) : Failure{"it is absent"};
        if (!loaded)
            EngineLog::Warning(fmt::format("Resource {}{}: {}", path, ending, loaded.Error()));
        guard.lock();
        // After a failure the value stays empty and the entry remains: later calls get none,
        // without another try, until Forget.
        if (loaded)
            entry->Value = *std::move(loaded);
        entry->Reader = {};
        // Waiters for different entries share this one condition, so all are woken and each looks
        // at its own Reader.
        store.Read.notify_all();
        return entry->Value;
    }

    void Resources::FreeUnused()
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        // A count of 1 is the store's own share. An entry still being read, or one that failed,
        // has an empty value with a count of 0 and so stays.
        std::erase_if(store.Loaded, [](const auto& known)
                      { return known.second.use_count() == 1 && known.second->Value.use_count() == 1; });
    }

    void Resources::Forget()
    {
        auto& store = TheStore();
        const std::lock_guard guard(store.Lock);
        // Those who hold a resource keep the old object; only new calls to Load read the file
        // again.
        store.Loaded.clear();
        store.IsListed = false;
    }
}
