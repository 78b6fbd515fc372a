#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The scene's root of the rings around the hero's targets.
    struct PodswetcaSingletonRoot : Component
    {
        static inline Link<PodswetcaSingletonRoot> I;

        Link<Object> PodsvetkaPrefab;

        FIELDS_AFTER(Component, PodsvetkaPrefab)

        void OnWake() override { I = this; }
        void OnDestroy() override;
    };
}
