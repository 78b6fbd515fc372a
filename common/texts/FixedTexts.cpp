/*
 * Translates a Russian text by a table whose rows hold the text, a tab and the translation.
 */
#include "common/texts/FixedTexts.h"

#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Common
{
    std::string InLanguage(std::string_view russian)
    {
        const auto table = FileResource::Find(TextLocalExt::TextPath + "Fixed").value_or("");
        // The line break and the tab make the whole cell match, not the end or start of a longer
        // text.
        const auto key = "\n" + std::string(russian) + "\t";
        const auto row = table.find(key);
        if (row == table.npos)
            return std::string(russian);
        const auto rest = table.substr(row + key.size());
        return std::string(rest.substr(0, rest.find('\n')));
    }
}
