/*
 * Changes the slot count of an armour part as a doubler goes in or out, and tells whether a
 * teleporter is among the active modules. AddDoubler and RemoveDoubler both take their number from
 * Slots, so they add and subtract the same amount as long as the module's Value does not change in
 * between. Modules of other types leave the part untouched.
 */
#include "common/equipment/modules/SpecModulesExt.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/equipment/CharacterEquipment.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    int SpecModulesExt::Slots(const BaseModule& module)
    {
        // Rounds up, so a Value of 1.2 gives two slots.
        return module.Type == EModuleType::Doubler ? MathExtensions::CeilToInt(module.Value) : 0;
    }

    void SpecModulesExt::AddDoubler(ArmorPart& part, const BaseModule& module)
    {
        const int slots = Slots(module);
        if (slots == 0)
            return;
        part.MaxModulesCount += slots;
        CLOG(Info, fmt::format("AddDoubler: {0} -> {1}", slots, part.MaxModulesCount));
    }

    void SpecModulesExt::RemoveDoubler(ArmorPart& part, const BaseModule& module,
                                       ModuleInsertRemoveOperationResult& result)
    {
        const int slots = Slots(module);
        if (slots == 0)
            return;
        const auto beyond = static_cast<size_t>(std::max(part.MaxModulesCount, 0));
        part.MaxModulesCount -= slots;
        // The loop walks a copy, so RemoveModule may change part.Modules without invalidating the
        // iteration.
        if (part.Modules.size() > beyond)
            for (const auto& extra :
                 std::vector(part.Modules.begin() + static_cast<ptrdiff_t>(beyond), part.Modules.end()))
                part.RemoveModule(extra, result);
        CLOG(Info, fmt::format("RemoveDoubler: {0} -> {1}", slots, part.MaxModulesCount));
    }

    bool SpecModulesExt::IsTeleport(const CharacterEquipment& equipment)
    {
        return std::ranges::any_of(equipment.GetActiveModules(),
                                   [](const auto& module) { return module->Type == EModuleType::Teleporter; });
    }
}
