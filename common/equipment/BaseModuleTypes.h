#pragma once

#include "common/equipment/BaseModuleType.h"

namespace Trelvane::Common
{
    // All kinds of armour module.
    struct BaseModuleTypes
    {
        static const std::vector<const BaseModuleType*>& All();
        static const std::vector<const BaseModuleType*>& ModulesList(); // those that can be drawn
        static const BaseModuleType* Type(EModuleType type);            // nullptr, and a log line, for none
        static Ref<BaseModule> CreateModule(EModuleType type, ERarety rarety);
        static std::vector<Ref<BaseModule>> GetModulesData(); // a sample for every place that each kind may take
    };
}
