#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct DialogLine;
}

namespace Trelvane::Client
{
    // What an answer would change, beside its button.
    struct ChangeInformerController : Component
    {
        Required<Platform::Image> Image; // of one change; its first child shows what changes
        Ref<Sprite> SAdd, SRemove;
        PoolInstancer<DialogEffect, Platform::Image> Effects;

        FIELDS_AFTER(Component, Image, SAdd, SRemove)

        void Show(const DialogLine& line);
        void Hide() { SetActive(false); }
    };
}
