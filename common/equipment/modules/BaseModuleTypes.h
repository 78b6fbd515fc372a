#pragma once

#include "base/OrderedMap.h"
#include "common/equipment/modules/BaseModuleType.h"

namespace Trelvane::Common
{
    // All kinds of armour module.
    struct BaseModuleTypes
    {
        static const OrderedMap<EModuleType, BaseModuleType>& Modules();
        static const std::vector<const BaseModuleType*>& All();
        static const std::vector<const BaseModuleType*>& ModulesList(); // those that can be drawn
        static const BaseModuleType* Type(EModuleType type);            // nullptr, and a log line, for none
        static Ref<BaseModule> CreateModule(EModuleType type, ERarety rarety);
        static std::vector<Ref<BaseModule>> GetModulesData(); // a sample for every place that each kind may take

    private:
        static std::vector<BaseModuleType> Rows();
    };
}
