#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct ReferalCodeRequest;
}

namespace Trelvane::Client
{
    struct ReferallRewardController : Platform::Component
    {
        FIELDS_AFTER(Component)

        static void Show(const Common::ReferalCodeRequest& request);
    };
}
