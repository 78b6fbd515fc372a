#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Ends its object after a time.
    struct DestroyFX : Component
    {
        float DestroyTime = 1;
        bool DontDestroy = false; // it is only switched off

        FIELDS_AFTER(Component, DestroyTime, DontDestroy)

        void OnStart() override;
    };

    // A muzzle flash of three frames, never twice alike.
    struct MuzzleFX : Component
    {
        FIELDS_AFTER(Component)

        void Shoot();
        void OnFrame() override;

    private:
        int frames_ = 0;
    };
}
