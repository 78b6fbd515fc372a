/*
 * Declares the list of orders for one party: Show turns the paths out of the party's point into
 * buttons made from one prefab.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/operations/OperationPath.h"

namespace Trelvane::Common
{
    struct PartyUserResult;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct OperationCommandController;

    // The orders that a party can get where it stands.
    struct OperationCommandsController : Component
    {
        Required<Object> ButtonsRoot;
        Required<OperationCommandController> ButtonsPrefab;
        // Working state that Show fills, so it is not named in FIELDS_AFTER as the root and the
        // prefab are.
        PoolInstancer<OperationPath, OperationCommandController> Buttons;

        FIELDS_AFTER(Component, ButtonsRoot, ButtonsPrefab)

        void Show(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& user);
    };
}
