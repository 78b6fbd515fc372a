#include "client/core/player/FolderSave.h"

#include <stdexcept>

#include "client/toolkit/Log.h"
#include "common/player/PlayerOptions.h"
#include "common/util/Saver.h"
#include "common/util/StringExtensions.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Client
{
    namespace
    {

        // The file functions report a failure as text, and an empty text means success.
        void Check(const std::string& failure)
        {
            if (!failure.empty())
                throw std::runtime_error(failure);
        }
    }

    std::string FolderSave::basePath_;

    void FolderSave::Init()
    {
        Saver::I = MakeRef<FolderSave>();
        // The folder has to be set before the next line looks for the options in it.
        SetPathId(Preferences::GetText(PlaId));
        if (!Saver::I->Exists(PlayerOptions::Path)) // who is new here has the usual ones
            PlayerOptions::Default().Save();
    }

    void FolderSave::SetPathId(const std::string& id)
    {
        // The id comes from the server: it may name a folder here and nothing else.
        if (id.find_first_of("/\\") != std::string::npos ||
            (!id.empty() && Folders::Below(Folders::Data(), id).empty()))
        {
            // A refused id leaves the folder as it was.
            LogError("No folder for the player '" + id + "'");
            return;
        }
        // The id "p7" gives the data folder followed by "/p7/"; an empty id gives the data folder
        // itself.
        basePath_ = Folders::Data() + "/" + (id.empty() ? "" : id + "/");
        Files::CreateFolder(basePath_);
    }

    std::string FolderSave::PathOf(const std::string& name)
    {
        // Before a folder is set, names lead into NotInit, apart from the files of players.
        return Folders::Below(basePath_.empty() ? Folders::Data() + "/NotInit" : basePath_, name);
    }

    void FolderSave::SaveString(const std::string& path, const std::string& text)
    {
        // A refused name is skipped in silence, while a failed write throws std::runtime_error.
        // AppendText() and SaveBytes() do the same.
        if (const auto file = PathOf(path); !file.empty())
            Check(Files::Write(file, text));
    }

    void FolderSave::AppendText(const std::string& path, const std::string& text)
    {
        if (const auto file = PathOf(path); !file.empty())
            Check(Files::Append(file, text));
    }

    std::optional<std::string> FolderSave::LoadString(const std::string& path)
    {
        const auto file = PathOf(path);
        const auto text = file.empty() ? Failure{"not a name of a file"} : Files::ReadText(file);
        if (text)
            return *text;
        // The name as given is logged when it was refused, otherwise the full path.
        LogError("No file: " + (file.empty() ? path : file) + " (" + text.Error() + ")");
        return std::nullopt;
    }

    bool FolderSave::Exists(const std::string& path)
    {
        const auto file = PathOf(path);
        return !file.empty() && Files::Exists(file);
    }

    void FolderSave::Delete(const std::string& path)
    {
        if (const auto file = PathOf(path); !file.empty())
            Files::Delete(file);
    }

    void FolderSave::SaveBytes(const std::string& path, const Bytes& bytes)
    {
        if (const auto file = PathOf(path); !file.empty())
            Check(Files::Write(file, bytes));
    }

    std::optional<Bytes> FolderSave::LoadBytes(const std::string& path)
    {
        const auto file = PathOf(path);
        if (file.empty())
            return std::nullopt;
        auto bytes = Files::ReadBytes(file);
        // A failed read gives nothing and, unlike in LoadString(), is not logged.
        return bytes ? std::optional(*std::move(bytes)) : std::nullopt;
    }

    void FolderSave::LogError(const std::string& text)
    {
        Log::Error(text, EColor::Save);
    }

    std::string FolderSave::FreeDebugName(const std::string& path)
    {
        const auto first = "Test-" + StringExtensions::ToStringFileName(DateTime::UtcNow().ToLocal()) + "_" + path;
        auto name = first;
        // If the first name is taken, "-2" is tried, then "-3", until one is free.
        for (int number = 2; Exists(name); ++number)
            name = first + "-" + std::to_string(number);
        return name;
    }
}
