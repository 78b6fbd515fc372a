/*
 * Gives each key of TEXT_KEYS a global string that starts with its English text, and lets callers
 * reach that string by name to overwrite it.
 */
#include "common/texts/TextResource.h"

#include <unordered_map>

#include "common/texts/FileResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        std::string English(std::string_view key)
        {
            // Built at the first call, so it is ready when the first of the strings below is
            // initialised.
            static const auto texts = []
            {
                std::unordered_map<std::string, std::string> all;
                // Without the table each text starts empty.
                for (auto& row : StringExtensions::SplitTable(FileResource::Find("Texts/En/All").value_or("")))
                    if (row.size() > 1)
                        all[row[0]] = std::move(row[1]);
                return all;
            }();
            const auto found = texts.find(std::string(key));
            return found == texts.end() ? std::string() : found->second;
        }
    }

#define TEXT(Key) std::string TextResource::Key = English(#Key);
    TEXT_KEYS(TEXT)
#undef TEXT

#define TEXT(Key) +1
    const size_t TextResource::Count = TEXT_KEYS(TEXT);
#undef TEXT

    std::string* TextResource::Find(std::string_view key)
    {
        // The keys view string literals, which outlive the map.
        static const std::unordered_map<std::string_view, std::string*> texts = {
#define TEXT(Key) {#Key, &Key},
            TEXT_KEYS(TEXT)
#undef TEXT
        };
        const auto found = texts.find(key);
        return found == texts.end() ? nullptr : found->second;
    }
}
