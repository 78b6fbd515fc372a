#pragma once

#include <vector>

#include "client/terrain/IClick.h"
#include "common/terra/EMob.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What a boss leaves behind: it opens at a tap, and goes once it is old and out of sight.
    struct BoxSilverController : Component, IClick
    {
        static inline std::vector<Link<BoxSilverController>> Boxes;

        bool IsOpen = false;
        int Time = 0; // global second
        EMob Boss = EMob::No;

        FIELDS_AFTER(Component, Boss)

        void OnClick() override;

        void OnWake() override;
        void OnDisable() override;
        void OnDestroy() override;
    };
}
