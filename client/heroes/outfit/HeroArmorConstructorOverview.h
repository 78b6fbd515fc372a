#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ERarety : uint8_t;
}

namespace Trelvane::Client
{
    // The large picture of an armour, put together from its parts.
    struct HeroArmorConstructorOverview : Platform::Component
    {
        FIELDS_AFTER(Component)

        void SetRariry(Common::ERarety rarity);
    };
}
