#pragma once

#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One page about one stat, with a bar where the hero stands in the world.
    struct StatInfoController : Component
    {
        Required<Text> Title, Info;
        Required<Image> Progress, ProgressFon;

        FIELDS_AFTER(Component, Title, Info, Progress, ProgressFon)

        void Show(EParamType stat);
        static float GetMaxValue(EParamType stat); // 0: it has no bar
    };
}
