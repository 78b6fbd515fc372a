#pragma once

#include <optional>
#include <string>
#include <string_view>

// The files of common/Resources, which are built into the program.
namespace Trelvane::Common::FileResource
{
    struct File
    {
        const char* Name;
        const char* Begin;
        const char* End;
    };

    extern const File Files[]; // by name; written by the build, closed by a row without a name

    // By the path below common/Resources without its extension: "Texts/Ru/All".
    std::optional<std::string_view> Find(std::string_view path);

    // The same as a text: the loader that a program gives to TextLocalExt::Init.
    std::optional<std::string> Load(const std::string& path);

    // A language code. A file "PHeroes.En.txt" then stands in for "PHeroes.txt".
    inline std::string Culture;

    std::optional<std::string> MapChapter1();     // a location map
    std::optional<std::string> PAbilities();      // abilities of heroes
    std::optional<std::string> PHeroes();         // heroes that give quests
    std::optional<std::string> PQuestPersons();   // the other persons that do
    std::optional<std::string> PremiumShopData(); // offers by segment of players
    std::optional<std::string> PShopItems();
    std::optional<std::string> Puzzles();  // puzzle recipes of the craft
    std::optional<std::string> Reciepts(); // all other recipes
}
