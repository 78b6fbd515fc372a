#pragma once

#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct CombatProfile;
    enum class EParamType : int;
}

namespace Trelvane::Client
{
    // The row of one stat: its value and what the equipment has added to it, or in their place what it means.
    struct StatController : Component
    {
        Required<Text> Title, Value, Percent, Description;

        FIELDS_AFTER(Component, Title, Value, Percent, Description)

        void Show(EParamType stat, CombatProfile& profile); // with its stages
        void SetDescVisible(bool isVisible);
    };
}
