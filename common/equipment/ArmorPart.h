#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/craft/Position.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/EWeaponCombination.h"
#include "common/protocol/results/ModuleInsertRemoveOperationResult.h"

namespace Trelvane::Common
{
    struct BaseModule;

    // One of the six parts of an armour, with its module slots.
    struct ArmorPart
    {
        int MaxModulesCount = 0;
        EArmorPart ArmorPartType = EArmorPart::Chest;
        int Base = 0;       // durability before quality and sharpening
        int Durability = 0; // with both
        int Casing = 0;
        bool IsModulesDamaged = false; // set by the battle: its modules are out of action
        std::vector<Ref<BaseModule>> Modules;
        std::vector<Common::Position> Position; // its cells on the craft board

        FIELDS(MaxModulesCount, ArmorPartType, Base, Durability, Casing, IsModulesDamaged, Modules, Position)

        ArmorPart() = default;
        explicit ArmorPart(EArmorPart type, std::vector<Common::Position> positions = {})
            : ArmorPartType(type), Position(std::move(positions))
        {
        }

        bool CanEquip(EModuleInsertTo to) const;
        bool CanEquip(const BaseModule& module, EWeaponCombination combination) const;
        static bool CanEquip(EModuleType type, EWeaponCombination combination);
        float GetPartOfValueByType(float value) const; // the part's share of a value of the whole armour

        ModuleInsertRemoveOperationResult InsertModule(const Ref<BaseModule>& module, int index);
        bool RemoveModule(const std::string& id, ModuleInsertRemoveOperationResult& result);
        // Refused for a sealed module, and for a doubler whose slots are in use.
        void RemoveModule(const Ref<BaseModule>& module, ModuleInsertRemoveOperationResult& result);
    };
}
