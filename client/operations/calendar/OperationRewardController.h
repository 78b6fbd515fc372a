/*
 * Declares the list of rewards, whose views come from ItemsPrefab and lie under ItemsRoot.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/goods/AnyItem.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    // Show takes the operation by reference, so a forward declaration is enough and the full
    // header stays in the source file.
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct InfoImageController;

    // What can be won in an operation.
    struct OperationRewardController : Component
    {
        Required<Text> Title;
        Required<Object> LockImage;
        Required<Object> ItemsRoot;
        Required<InfoImageController> ItemsPrefab;
        PoolInstancer<AnyItem, InfoImageController> Items;

        FIELDS_AFTER(Component, Title, LockImage, ItemsRoot, ItemsPrefab)

        void Show(const PlayerOperation& operation);
    };
}
