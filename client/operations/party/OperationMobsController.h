#pragma once

#include "client/ui/PoolInstancer.h"

namespace Trelvane::Common
{
    struct OperationPartyMember;
}

namespace Trelvane::Client
{
    struct InfoImageController;

    // A row of units, in the cells that its template has.
    struct OperationMobsController : Component
    {
        Required<Object> MobsRoot;
        PoolInstancer<Ref<OperationPartyMember>, InfoImageController> Mobs;

        FIELDS_AFTER(Component, MobsRoot)

        void Show(const std::vector<Ref<OperationPartyMember>>& mobs, bool hideOver);
    };
}
