#pragma once

#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ECollection : int;
}

namespace Trelvane::Client
{
    // Pictures that stand for no value of the rules, set in the scene.
    struct Sprites : Platform::Component
    {
        static inline Platform::Link<Sprites> I;

        Ref<Platform::Sprite> Cancel;

        FIELDS_AFTER(Component, Cancel)
    };

    // The pictures of the game's things.
    struct ImageExt
    {
        static Ref<Platform::Sprite> GetSprite(Common::ECollection collection);
    };
}
