/*
 * Chooses the folder of the current language and passes requests for tables to one installed
 * loader. Init stores the loader and selects Russian; SetCurrentLanguage then sets TextPath,
 * resets the replicas and infos, and fills the fixed texts from "All". LoadLocalText reads below
 * TextPath, while map and spell data go to Load by fixed paths. If no loader is there at the first
 * request, Load tries to install LoadTextFile itself.
 */
#include "common/texts/TextTables.h"

#include <exception>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "common/quests/dialogs/Replica.h"
#include "common/terra/ELocation.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common::TextLocalExt
{
    namespace
    {
        Loader loadText;
        int loadersInstalled = 0;

        void InitFromFiles()
        {
            try
            {
                if (std::filesystem::is_directory(std::string("Texts/") + Ru))
                    Init(LoadTextFile);
            }
            catch (const std::exception& error)
            {
                CLog::Error(std::string("TextLocalExt: ") + error.what());
            }
        }

        std::optional<std::string> Load(const std::string& path)
        {
            // Init sets loadText before it asks for its first table, so the calls that come back
            // here do not start InitFromFiles again. While no loader can be installed, each
            // request tries anew.
            if (!loadText)
                InitFromFiles();
            return loadText ? loadText(path) : std::nullopt;
        }
    }

    std::string TextPath = "Texts/Ru/";
    Replica Replicas;

    void Init(Loader loader)
    {
        loadText = std::move(loader);
        ++loadersInstalled;
        ForgetInfos(true);
        SetCurrentLanguage(Ru);
    }

    int LoadersInstalled()
    {
        return loadersInstalled;
    }

    void SetCurrentLanguage(const std::string& language)
    {
        if (language != Ru && language != En && language != Zh)
            return CLog::Error("SetCurrentLanguage: no language \"" + language + "\"");
        const auto folder = [](const std::string& name) { return "Texts/" + name + "/"; };
        // If the loader has nothing for "Texts/Zh/All", Zh gets "Texts/En/". TextPath must be set
        // before GetGroupText below, which reads from it.
        TextPath = folder(Load(folder(language) + "All") ? language : En); // where nobody has translated them yet
        Replicas = Replica::Default();
        ForgetInfos(false);
        LoadTextResource(GetGroupText("All").value_or(""));
        CLog::ActualInfo("Language=" + language);
    }

    std::optional<std::string> LoadLocalText(const std::string& path)
    {
        return Load(TextPath + path);
    }

    std::optional<std::string> GetGroupText(const std::string& name)
    {
        auto text = LoadLocalText(name);
        CLOG(Assert, text.has_value(), [&] { return "No file: " + name; });
        CLOG(Assert, text && text->find_first_not_of(" \t\r\n") != std::string::npos,
             [&] { return "Empry file: " + name; });
        return text;
    }

    // A key that the table lacks keeps the text it had.
    void LoadTextResource(std::string_view table)
    {
        for (auto& row : StringExtensions::SplitTable(table))
        {
            auto* text = TextResource::Find(row[0]);
            if (!text)
                CLog::Error("TextResource No Field " + row[0]);
            else if (row.size() > 1)
                *text = std::move(row[1]);
        }
    }

    std::string LoadTextFile(const std::string& path)
    {
        const std::filesystem::path wanted(path);
        std::error_code none;
        // With an error code, a missing folder gives an empty walk instead of an exception.
        for (const auto& entry : std::filesystem::directory_iterator(wanted.parent_path(), none))
        {
            // The extension does not matter: "Texts/Ru/All" finds All.txt.
            if (entry.path().stem() != wanted.filename())
                continue;
            std::ifstream file(entry.path(), std::ios::binary);
            return {std::istreambuf_iterator<char>(file), {}};
        }
        auto message = "!!! No file: " + path;
        CLog::Error(message);
        return message;
    }

    void CreateTestFile()
    {
        // Opening for writing creates the file, or empties it, but does not create a missing
        // folder.
        std::ofstream(TextPath + "TestFile");
    }

    std::optional<std::string> LoadMapData(const std::string& path)
    {
        return Load("Texts/Data/Locations/" + path);
    }

    std::optional<std::string> LoadMapData(ELocation location, const std::string& suffix)
    {
        return LoadMapData(NameOf(location) + suffix);
    }

    std::optional<std::string> LoadSpellsData()
    {
        return Load("Texts/Data/Spells");
    }
}
