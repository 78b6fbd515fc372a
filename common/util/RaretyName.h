#pragma once

#include <string>

#include "common/texts/MemberTexts.h"

namespace Trelvane::Common::TextLocalExt
{
    // The name of a piece with its rarity before it, in the gender that the name's first word has:
    // "Редкая Мембрана", "Редкое Марево". The commonest rarity has no word.
    std::string WithRarety(ERarety rarety, const std::string& name);
}
