/*
 * Puts the rarity's word before a name, in the form that the ending of the name's first word calls
 * for; a rarity with an empty GetTextM leaves the name as it is.
 */
#include "common/util/RaretyName.h"

#include <algorithm>
#include <string_view>

#include "common/equipment/ERarety.h"

namespace Trelvane::Common::TextLocalExt
{
    std::string WithRarety(ERarety rarety, const std::string& name)
    {
        if (GetTextM(rarety).empty())
            return name;
        const std::string_view word = std::string_view(name).substr(0, std::min(name.find(' '), name.size()));
        const auto endsWith = [&](std::initializer_list<std::string_view> endings)
        { return std::ranges::any_of(endings, [&](auto ending) { return word.ends_with(ending); }); };

        if (endsWith({"о", "е"}))
            return GetText(rarety) + " " + name;
        // "сталь" takes this form, while "двигатель" falls through to the last one.
        if (endsWith({"а", "я"}) || (endsWith({"ь"}) && !endsWith({"тель", "арь"})))
            return GetTextG(rarety) + " " + name;
        return GetTextM(rarety) + name;
    }
}
