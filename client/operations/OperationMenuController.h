/*
 * Declares a menu whose gift buttons are pooled: views made from ButtonsPrefab under ButtonsRoot
 * are used again at the next Show. The types named ahead are needed here only through references.
 */
#pragma once

#include "client/socialmap/ImageInformerController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Common
{
    struct SocialPacks;
}

namespace Trelvane::Client
{
    struct SocialMapPlayerController;

    // Gifts for a player of the social map: a trophy each.
    struct OperationMenuController : Component
    {
        using Pack = Ref<SocialPacks>;

        Required<Object> ButtonsRoot;
        Required<ImageInformerController> ButtonsPrefab;

        FIELDS_AFTER(Component, ButtonsRoot, ButtonsPrefab)

        PoolInstancer<Pack, ImageInformerController> Buttons;

        void Show(const SocialMapPlayerController& player);
    };
}
