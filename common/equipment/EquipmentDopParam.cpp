/*
 * Looks up the symbol and the localized name of an extra by its Param alone. ToString adds the
 * value and takes the name from NameOf, so it does not go through the localized texts.
 */
#include "common/equipment/EquipmentDopParam.h"

#include <fmt/format.h>

#include "common/equipment/weapons/Font.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Common
{
    std::string_view EquipmentDopParam::GetSymbol() const
    {
        return Font::GetSymbol(Param);
    }

    std::string EquipmentDopParam::GetName() const
    {
        return TextLocalExt::Name(Param);
    }

    std::string EquipmentDopParam::GetNameWithSymbol() const
    {
        return std::string(GetSymbol()) + " " + GetName();
    }

    std::string EquipmentDopParam::ToString() const
    {
        return fmt::format("{0}: {1}", NameOf(Param), Value);
    }
}
