/*
 * Looks up the files built into the program, with a variant by language for some. Find gives a
 * view of the built-in bytes and Load a copy of them. The functions named after a file go through
 * Text, which prefers the variant for Culture and falls back to the plain file.
 */
#include "common/texts/FileResource.h"

#include <unordered_map>

namespace Trelvane::Common::FileResource
{
    namespace
    {
        std::optional<std::string> Text(const std::string& name)
        {
            auto text = Culture.empty() ? std::nullopt : Load(name + "." + Culture);
            return text ? text : Load(name);
        }
    }

    std::optional<std::string_view> Find(std::string_view path)
    {
        // Filled on the first call and kept. Its keys and values are views into Files, so no
        // contents are copied here.
        static const auto files = []
        {
            std::unordered_map<std::string_view, std::string_view> all;
            for (const auto* file = Files; file->Name; ++file)
            {
                const std::string_view name = file->Name;
                // Cuts off the last extension only, so "PHeroes.En.txt" becomes "PHeroes.En" and
                // stays apart from "PHeroes".
                all[name.substr(0, name.rfind('.'))] = {file->Begin, file->End};
            }
            return all;
        }();
        const auto found = files.find(path);
        return found == files.end() ? std::nullopt : std::optional(found->second);
    }

    std::optional<std::string> Load(const std::string& path)
    {
        const auto text = Find(path);
        return text ? std::optional<std::string>(*text) : std::nullopt;
    }

    // Here and in the functions below Culture is read anew at each call, so a change of language
    // shows in the next text asked for.
    std::optional<std::string> MapChapter1()
    {
        return Text("MapChapter1");
    }
    std::optional<std::string> PAbilities()
    {
        return Text("PAbilities");
    }
    std::optional<std::string> PHeroes()
    {
        return Text("PHeroes");
    }
    std::optional<std::string> PQuestPersons()
    {
        return Text("PQuestPersons");
    }
    std::optional<std::string> PremiumShopData()
    {
        return Text("PremiumShopData");
    }
    std::optional<std::string> PShopItems()
    {
        return Text("PShopItems");
    }
    std::optional<std::string> Puzzles()
    {
        return Text("Puzzles");
    }
    std::optional<std::string> Reciepts()
    {
        return Text("Reciepts");
    }
}
