#pragma once

#include "common/equipment/ArmorPart.h"

namespace Trelvane::Common
{
    struct CharacterEquipment;

    // The modules that do more than raise a stat.
    struct SpecModulesExt
    {
        // A doubler adds slots to its part, and takes them away again with the modules that stand there.
        static void AddDoubler(ArmorPart& part, const BaseModule& module);
        static void RemoveDoubler(ArmorPart& part, const BaseModule& module, ModuleInsertRemoveOperationResult& result);

        static bool IsTeleport(CharacterEquipment& equipment);
    };
}
