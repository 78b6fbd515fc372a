#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Where the game's pictures are found from its start on, until a screen brings atlases of its own.
    struct Atlases : Component
    {
        Ref<SpriteAtlas> Icons, Main, Social;

        FIELDS_AFTER(Component, Icons, Main, Social)

        void OnWake() override;
    };
}
