/*
 * Keeps the module kinds in one static map, built from Rows() on first use, and serves lists,
 * look-ups and new modules from it. All() and ModulesList() hold pointers into that map, so it
 * must not change once built. Type() and All() also know the disabled kinds, which ModulesList()
 * leaves out; saved or directly requested modules of such a kind can thus still be resolved.
 */
#include "common/equipment/modules/BaseModuleTypes.h"

#include <algorithm>
#include <stdexcept>

#include "common/equipment/modules/BaseModule.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        OrderedMap<EModuleType, BaseModuleType> MapByType(const std::vector<BaseModuleType>& rows)
        {
            OrderedMap<EModuleType, BaseModuleType> map;
            // Rows are keyed by their type, so a second row with the same type would replace the
            // first one's data.
            for (const auto& row : rows)
                map[row.Type] = row;
            return map;
        }
    }

    const OrderedMap<EModuleType, BaseModuleType>& BaseModuleTypes::Modules()
    {
        static const auto modules = MapByType(Rows());
        return modules;
    }

    const std::vector<const BaseModuleType*>& BaseModuleTypes::All()
    {
        static const auto all = []
        {
            std::vector<const BaseModuleType*> types;
            // Bound by reference, so the stored pointers lead to the kinds in the map and not to
            // loop copies.
            for (const auto& [type, module] : Modules())
                types.push_back(&module);
            return types;
        }();
        return all;
    }

    const std::vector<const BaseModuleType*>& BaseModuleTypes::ModulesList()
    {
        static const auto list = []
        {
            // A copy of the pointer list, so erasing the disabled kinds leaves All() complete.
            auto types = All();
            std::erase_if(types, [](const auto* type) { return !type->IsEnabled; });
            return types;
        }();
        return list;
    }

    const BaseModuleType* BaseModuleTypes::Type(EModuleType type)
    {
        const auto& module = CollectionsExtensions::TryGetValueOrDefaultLog(Modules(), type);
        // A missing type yields a default entry whose Type is None; this test turns it into
        // nullptr. A row of type None could therefore never be found.
        return module.Type == EModuleType::None ? nullptr : &module;
    }

    Ref<BaseModule> BaseModuleTypes::CreateModule(EModuleType type, ERarety rarety)
    {
        // Neither IsEnabled nor the lowest rarity is checked, so a disabled kind can be created by
        // name. An unknown type gives a null Ref.
        const auto* row = Type(type);
        return row ? row->ToModule(rarety, 0) : nullptr;
    }

    std::vector<Ref<BaseModule>> BaseModuleTypes::GetModulesData()
    {
        std::vector<Ref<BaseModule>> samples;
        // One module for each pair of enabled kind and place, at the lowest rarity of the kind:
        // AltInhibitor, with hands and legs, gives two. The constructor draws a random place,
        // which is then overwritten by the wanted one.
        for (const auto* type : ModulesList())
            for (const auto place : type->AllowedPlace)
                samples.emplace_back(type->ToModule(type->MinRarety, 0))->InsertTo = place;
        return samples;
    }
}
