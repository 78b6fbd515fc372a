/*
 * Keeps named texts in a map that mirrors a file in the data folder, and turns numbers and flags
 * into such texts and back. Reads and edits go through one Values object, which loads the file at
 * the first access and again when the folder's path changes. An edit alters the map and marks it
 * as changed; Save takes a snapshot, merges it with what the file holds by then and writes the
 * result. One mutex guards the map, another puts whole saves in order, and a lock on the folder
 * does the same between processes.
 */
#include "platform/files/Preferences.h"

#include <charconv>
#include <map>
#include <mutex>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/time/Clock.h"
#include "platform/time/Workers.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float SecondsBetweenSaves = 2;

        // One value a line: its name, a tab, its text. Backslashes hide what would disturb that.
        std::string Escaped(std::string_view text)
        {
            std::string escaped;
            for (const char sign : text)
                escaped += sign == '\n' ? "\\n" : sign == '\t' ? "\\t" : sign == '\\' ? "\\\\" : std::string(1, sign);
            return escaped;
        }

        // The reverse of Escaped. A backslash takes the next sign with it, so two backslashes and
        // an n give one backslash and an n, not a line break. A lone backslash at the end stays as
        // it is.
        std::string Unescaped(std::string_view text)
        {
            std::string plain;
            for (size_t i = 0; i < text.size(); ++i)
            {
                const bool isEscaped = text[i] == '\\' && i + 1 < text.size();
                const char sign = text[isEscaped ? ++i : i];
                plain += isEscaped && sign == 'n' ? '\n' : isEscaped && sign == 't' ? '\t' : sign;
            }
            return plain;
        }

        using Map = std::map<std::string, std::string, std::less<>>;

        Result<Map> Read(const std::string& path)
        {
            const auto file = Files::ReadText(path);
            if (!file)
                return Failure{file.Error()};
            Map values;
            for (std::string_view rest = *file; !rest.empty();)
            {
                // The last line may lack its line break: substr then takes all that is left, and
                // the min keeps remove_prefix within it. The first tab separates, since Escaped
                // leaves none in a name. A line without a tab is skipped, and of two lines with
                // the same name the later counts.
                const auto line = rest.substr(0, rest.find('\n'));
                rest.remove_prefix(std::min(line.size() + 1, rest.size()));
                if (const auto tab = line.find('\t'); tab != std::string_view::npos)
                    values[Unescaped(line.substr(0, tab))] = Unescaped(line.substr(tab + 1));
            }
            return values;
        }

        // Another game may run beside this one: what it has changed stays, unless this one has changed the same.
        std::string Merge(const std::string& path, const Map& values, const Map& known)
        {
            // With known a=1, b=2, values a=1, b=3 and a file of a=5, b=2, c=9, the outcome is
            // a=5, b=3, c=9, since b alone was changed here.
            const auto file = Files::Exists(path) ? Read(path) : values;
            auto all = file ? *file : values;
            // A name that is known but gone from values was deleted here, so it leaves the file
            // too. One that is not in known came from the other game and stays.
            for (const auto& [key, value] : known)
                if (!values.contains(key))
                    all.erase(key);
            for (const auto& [key, value] : values)
                if (const auto before = known.find(key); before == known.end() || before->second != value)
                    all[key] = value;
            std::string text;
            for (const auto& [key, value] : all)
                text += Escaped(key) + "\t" + Escaped(value) + "\n";
            return text;
        }

        // Save takes writing_ before lock_; the reverse order could deadlock. It lets go of lock_
        // while it writes, so that readers needn't wait for the disk.
        class Values
        {
        public:
            static Values& The()
            {
                static Values values;
                return values;
            }

            std::string Get(std::string_view key)
            {
                const std::lock_guard guard(lock_);
                Load();
                const auto found = values_.find(key);
                return found == values_.end() ? "" : found->second;
            }

            bool Has(std::string_view key)
            {
                const std::lock_guard guard(lock_);
                Load();
                return values_.contains(key);
            }

            // The edit tells whether it has altered anything. It runs with lock_ held and must not
            // call back into Values, as the mutex is not recursive.
            template <class Edit>
            void Change(Edit edit)
            {
                const std::lock_guard guard(lock_);
                Load();
                // The edit stands first: after a true isChanged_ the || would skip it.
                isChanged_ = edit(values_) || isChanged_;
            }

            void Save()
            {
                const std::lock_guard order(writing_); // a later state is never followed by an earlier one
                std::string path;
                Map values, known;
                {
                    const std::lock_guard guard(lock_);
                    // Cleared together with the copying, so a change made during the writing sets
                    // it again and is left for the next save.
                    if (!std::exchange(isChanged_, false))
                        return;
                    path = path_;
                    values = values_;
                    known = known_;
                }
                // Two games that save at the same moment take turns: the folder is locked until it is closed.
                const int folder = ::open(path.substr(0, path.rfind('/')).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
                ::flock(folder, LOCK_EX);
                // Merge reads the file under the same folder lock as the writing, or what the
                // other game saves in between would be lost.
                const auto reason = Files::Write(path, Merge(path, values, known));
                ::close(folder);
                const bool hadFailed = std::exchange(hasFailed_, !reason.empty());
                if (hasFailed_ && !hadFailed) // the next saves try it again, without a word
                    EngineLog::Error("The preferences are not saved: " + reason);
                const std::lock_guard guard(lock_);
                // The folder may have changed during the writing; the members then belong to
                // another file, which this outcome doesn't concern.
                if (path != path_)
                    return;
                isChanged_ |= hasFailed_;
                // The snapshot, not the merged text: if known_ held the other game's c=9, which
                // values_ lacks, the next save would take c for deleted here and erase it.
                if (!hasFailed_)
                    known_ = std::move(values);
            }

            bool IsChanged()
            {
                const std::lock_guard guard(lock_);
                return isChanged_;
            }

        private:
            // Needs lock_ held by the caller. As long as the path is the same it returns at once.
            void Load()
            {
                auto path = Folders::Data() + "/preferences";
                if (path == path_)
                    return;
                // Noted before the reading, so a file that can't be read is reported once and not
                // tried again at each access; the values then stay empty.
                path_ = std::move(path);
                values_.clear();
                isChanged_ = false;
                known_.clear();
                if (!Files::Exists(path_))
                    return;
                auto file = Read(path_);
                if (!file)
                    return EngineLog::Error("The preferences can't be read: " + file.Error());
                known_ = values_ = *std::move(file);
            }

            std::mutex writing_;
            bool hasFailed_ = false; // the last time
            std::mutex lock_;
            std::string path_;
            Map values_, known_; // as they are now, and as this game has last read or written them
            bool isChanged_ = false;
        };

        // The whole text must be a number that fits, else the result is 0: as an int, "12" gives
        // 12, but "12px", "1.5" and an empty text give 0.
        template <class Number>
        Number Parse(const std::string& text)
        {
            Number number{};
            const auto read = std::from_chars(text.data(), text.data() + text.size(), number);
            return read.ec == std::errc() && read.ptr == text.data() + text.size() ? number : Number{};
        }
    }

    std::string Preferences::GetText(std::string_view key)
    {
        return Values::The().Get(key);
    }
    int Preferences::GetInt(std::string_view key)
    {
        return Parse<int>(GetText(key));
    }
    float Preferences::GetFloat(std::string_view key)
    {
        return Parse<float>(GetText(key));
    }
    bool Preferences::GetBool(std::string_view key)
    {
        return GetInt(key) != 0;
    }

    void Preferences::SetText(std::string_view key, std::string_view value)
    {
        Values::The().Change(
            [&](auto& values)
            {
                // A new name counts as a change even with an empty value, because Has tells it
                // from a missing one.
                const auto [entry, isNew] = values.try_emplace(std::string(key));
                if (!isNew && entry->second == value)
                    return false;
                entry->second = value;
                return true;
            });
    }

    void Preferences::SetInt(std::string_view key, int value)
    {
        SetText(key, fmt::format("{}", value));
    }
    void Preferences::SetFloat(std::string_view key, float value)
    {
        // fmt writes the shortest text that reads back as the same float, such as 0.1.
        SetText(key, fmt::format("{}", value));
    }
    void Preferences::SetBool(std::string_view key, bool value)
    {
        SetInt(key, value);
    }

    bool Preferences::Has(std::string_view key)
    {
        return Values::The().Has(key);
    }

    void Preferences::Delete(std::string_view key)
    {
        Values::The().Change([&](auto& values) { return values.erase(std::string(key)) > 0; });
    }

    void Preferences::DeleteAll()
    {
        Values::The().Change([](auto& values) { return !std::exchange(values, {}).empty(); });
    }

    void Preferences::Save()
    {
        Values::The().Save();
    }

    void Preferences::SaveSometimes()
    {
        static float due = 0;
        const float now = Clock::UnscaledSeconds();
        // The second condition handles a clock that has started anew: with due at 100 and now at
        // 1, 100 is beyond 3, so the saving goes on instead of waiting for 100.
        if (now < due && due <= now + SecondsBetweenSaves)
            return;
        due = now + SecondsBetweenSaves;
        // A look at the mark first, so that no worker is started for nothing.
        if (Values::The().IsChanged())
            Workers::Run([] { Values::The().Save(); });
    }
}
