#pragma once

#include "common/equipment/ArmorPart.h"

namespace Trelvane::Common
{
    struct CharacterEquipment;

    // The modules that do more than raise a stat.
    struct SpecModulesExt
    {
        // The slots that a module adds to its part: none, but for a doubler.
        static int Slots(const BaseModule& module);
        static void AddDoubler(ArmorPart& part, const BaseModule& module);
        // Modules that stand beyond the slots come out with it.
        static void RemoveDoubler(ArmorPart& part, const BaseModule& module, ModuleInsertRemoveOperationResult& result);

        static bool IsTeleport(const CharacterEquipment& equipment);
    };
}
