#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EDefeat : int;
    enum class ERespawnPos : int;
}

namespace Trelvane::Client
{
    struct DefeatUIController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Respawn(Common::ERespawnPos place);
        bool IsRespawned = false;
        void Init(EDefeat defeat);
        void Show();
        void DefaultRespawn(bool buy);
    };
}
