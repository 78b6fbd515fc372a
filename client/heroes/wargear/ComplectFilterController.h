#pragma once

#include <functional>
#include <vector>

#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Text.h"
#include "platform/interface/Toggle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A switch that narrows the list to one set, or to the modules of one stat.
    struct ComplectFilterController : Component
    {
        Required<Platform::Toggle> Toggle;
        Required<Platform::Text> Text;

        FIELDS_AFTER(Component, Toggle, Text)

        // A tap adds the kind to the chosen ones or takes it out.
        void Init(EParamType kind, std::vector<EParamType>& chosen, std::function<void()> onSelect, Color color);
    };
}
