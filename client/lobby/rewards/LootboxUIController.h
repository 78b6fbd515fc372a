#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Lootbox;
}

namespace Trelvane::Client
{
    struct LootboxUIController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void SetNewAwardPoints(int points);
        void Init(const Ref<Lootbox>& prize);
        void Show();
        void StartCollectAnim();
    };
}
