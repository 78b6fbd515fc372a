#pragma once

#include <vector>

#include "common/equipment/modules/BaseModule.h"

namespace Trelvane::Common
{
    // The modules that the buildings of the social map give away.
    struct GenerateModule
    {
        static Ref<BaseModule> GenerateModuleForSocial(EParamType type); // none when no module raises that stat
        static std::vector<const BaseModuleType*> GetModuleTypeFromChance(
            ERarety rarety, const std::vector<const BaseModuleType*>& types);
    };
}
