#pragma once

#include <functional>

#include "base/Enum.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    ENUM(UnmakeTypeE, int, Armor, Weapon, Module)

    // An item is broken up: a circle gathers, rays fly in, lightning strikes, shards and rays fly out. It goes by
    // itself.
    struct UnmakeAnimController : Component
    {
        Required<Graphic> Circle, Flash, Lighting, Flash2;
        Required<Object> Broke; // its children are the shards

        FIELDS_AFTER(Component, Circle, Flash, Lighting, Flash2, Broke)

        void Play(UnmakeTypeE size, std::function<void()> onStruck); // when the lightning is over
        void PlayOne(UnmakeTypeE size);                              // rays and shards alone

    private:
        void Prepare(UnmakeTypeE size);
        Routine Whole(std::function<void()> onStruck);
        Routine Short();
        Sequence Burst(Graphic& part, float from, float to, float seconds);
        Sequence Crack();
    };
}
