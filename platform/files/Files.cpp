/*
 * Reads whole files into memory and replaces them in one step, so that a reader finds the old
 * content or the new. Write puts the text in a file beside the target, forces it to the disk and
 * then renames it. Append works on the file itself, so a failure can leave part of its text there.
 * Both go through WriteTo, which tells them apart by its flags, and failures come back as values:
 * a reason, false or -1.
 */
#include "platform/files/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>

#include <fcntl.h>
#include <unistd.h>

#include <fmt/format.h>

namespace Trelvane::Platform
{
    namespace
    {
        namespace fs = std::filesystem;

        // Uses errno, so it must be called right after the call that failed, before another one
        // changes it.
        std::string Reason(const std::string& path)
        {
            return fmt::format("{}: {}", path, std::strerror(errno));
        }

        template <class Content>
        Result<Content> Read(const std::string& path, size_t most)
        {
            std::error_code error;
            // Linux lets a folder be opened for reading, and only the reading itself fails, so
            // this is asked first.
            if (fs::is_directory(path, error))
                return Failure{path + ": it is a folder"};
            // Keeps an error of some earlier call from being given as the reason.
            errno = 0;
            std::ifstream file(path, std::ios::binary | std::ios::ate);
            if (!file)
                return Failure{Reason(path)};
            // The file was opened at its end, so tellg gives its size. With a limit of 16, a file
            // of 1000 bytes yields 16 and one of 10 yields 10.
            Content content(std::min(static_cast<size_t>(file.tellg()), most), {});
            file.seekg(0);
            if (!file.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(content.size())))
                return Failure{path + ": it ended while it was read"};
            return content;
        }

        bool WriteAll(int file, std::string_view text)
        {
            while (!text.empty())
            {
                const auto count = ::write(file, text.data(), text.size());
                if (count < 0 && errno != EINTR)
                    return false;
                // The system may take less than it was given, and the rest goes out in the next
                // turn. After an interruption count is -1, nothing is removed, and the same text
                // is tried again.
                text.remove_prefix(static_cast<size_t>(std::max<ssize_t>(count, 0)));
            }
            return true;
        }

        std::string WriteTo(const std::string& path, std::string_view text, int flags, int rights)
        {
            const int file = ::open(path.c_str(), flags | O_WRONLY | O_CREAT | O_CLOEXEC, rights);
            if (file < 0)
                return Reason(path);
            std::string reason;
            const bool isWhole = flags & O_TRUNC; // it must be on the disk before it takes the old one's place
            if (!WriteAll(file, text) || (isWhole && ::fsync(file) != 0))
                reason = Reason(path);
            // Closing can report a write that failed late. An earlier reason is kept, since it
            // tells of the first failure.
            if (::close(file) != 0 && reason.empty())
                reason = Reason(path);
            return reason;
        }
    }

    Result<std::string> Files::ReadText(const std::string& path)
    {
        auto text = Read<std::string>(path, SIZE_MAX);
        if (text && text->starts_with("\xEF\xBB\xBF"))
            text->erase(0, 3);
        return text;
    }

    Result<std::string> Files::ReadStart(const std::string& path, size_t count)
    {
        return Read<std::string>(path, count);
    }
    Result<std::vector<uint8_t>> Files::ReadBytes(const std::string& path)
    {
        return Read<std::vector<uint8_t>>(path, SIZE_MAX);
    }

    std::string Files::Write(const std::string& path, std::string_view text, bool isPrivate)
    {
        // The result can be ignored: if the folder is missing, opening the file fails and gives
        // the reason.
        CreateFolder(fs::path(path).parent_path());
        const std::string beside = fmt::format("{}.{}.new", path, ::gettid()); // two threads don't meet in it
        auto reason = WriteTo(beside, text, O_TRUNC, isPrivate ? 0600 : 0644);
        // Both names lie in the same folder, so renaming swaps the file in one step. The new file
        // brings its own rights: a private file written again without isPrivate is private no
        // longer.
        if (reason.empty() && ::rename(beside.c_str(), path.c_str()) != 0)
            reason = Reason(path);
        if (!reason.empty())
            ::unlink(beside.c_str());
        return reason;
    }

    std::string Files::Write(const std::string& path, std::span<const uint8_t> bytes, bool isPrivate)
    {
        return Write(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()), isPrivate);
    }

    std::string Files::Append(const std::string& path, std::string_view text)
    {
        CreateFolder(fs::path(path).parent_path());
        // Unlike Write, this doesn't wait for the disk, so the last lines can be lost when the
        // power fails.
        return WriteTo(path, text, O_APPEND, 0644);
    }

    bool Files::Exists(const std::string& path)
    {
        std::error_code error;
        return fs::exists(path, error);
    }

    bool Files::Delete(const std::string& path)
    {
        std::error_code error;
        const auto count = fs::remove_all(path, error);
        return !error && count > 0;
    }

    int64_t Files::Size(const std::string& path)
    {
        std::error_code error;
        const auto size = fs::file_size(path, error);
        return error ? -1 : static_cast<int64_t>(size);
    }

    bool Files::CreateFolder(const std::string& path)
    {
        std::error_code error;
        fs::create_directories(path, error);
        // Asks for the folder itself, because create_directories also returns false when it was
        // there already.
        return fs::is_directory(path, error);
    }

    std::vector<std::string> Files::List(const std::string& folder, std::string_view ending)
    {
        std::vector<std::string> files;
        std::error_code error;
        // A folder that can't be opened gives the end at once, and so an empty list.
        for (fs::directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
            if (entry->is_regular_file(error) && entry->path().native().ends_with(ending))
                files.push_back(entry->path());
        std::ranges::sort(files);
        return files;
    }
}
