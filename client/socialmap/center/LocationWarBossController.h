#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct LocationWarBoss;
}

namespace Trelvane::Client
{
    // The boss of a location's war, and how far he is.
    struct LocationWarBossController : Component
    {
        Required<Image> Portret, Progress;
        Required<Text> Info;

        FIELDS_AFTER(Component, Portret, Progress, Info)

        void Show(const LocationWarBoss& boss);
    };
}
