/*
 * Prints the four multipliers of an encounter kind and looks kinds up in the static table, whose
 * entries outlive the raw pointers handed out.
 */
#include "common/operations/OperationEncounterType.h"

#include <fmt/format.h>

#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    std::string OperationEncounterType::BonusInfoDebug() const
    {
        return fmt::format("L {0}/{1}, N {2}/{3}", AtkLvl, DefLvl, AtkCount, DefCount);
    }

    const OperationEncounterType* OperationEncounterTypeData::Type(EOperationEncounter id)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(Encounters(), id).get();
    }
}
