#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Trelvane::Common
{
    enum class ELocation : int;
    struct Replica;
}

// The current language and its tables of text.
namespace Trelvane::Common::TextLocalExt
{
    constexpr const char* En = "En";
    constexpr const char* Ru = "Ru";
    constexpr const char* Zh = "Zh";

    // Gives the whole text of a resource, "Texts/Ru/Info/Mobs", or nothing.
    using Loader = std::function<std::optional<std::string>(const std::string& path)>;

    extern std::string TextPath; // the folder of the current language, "Texts/Ru/"
    extern Replica Replicas;     // what heroes, mobs and citizens say in it

    // Once when the program starts, before a text is asked for. The language is Russian then. A program that runs
    // beside a folder "Texts/Ru" reads its tables there without having called this.
    void Init(Loader loader);
    int LoadersInstalled(); // calls of Init so far

    // "En", "Ru" or "Zh"; anything else is refused with a line in the log.
    void SetCurrentLanguage(const std::string& language);

    std::optional<std::string> LoadLocalText(const std::string& path);
    std::optional<std::string> GetGroupText(const std::string& name); // reports a missing or empty table

    // Fills TextResource: key, text.
    void LoadTextResource(std::string_view table);

    // The loader for tables that lie as files below the working folder.
    std::string LoadTextFile(const std::string& path);
    void CreateTestFile(); // shows a developer where that is

    // Data that is the same in every language.
    std::optional<std::string> LoadMapData(const std::string& path);
    std::optional<std::string> LoadMapData(ELocation location, const std::string& suffix = "");
    std::optional<std::string> LoadSpellsData();
}
