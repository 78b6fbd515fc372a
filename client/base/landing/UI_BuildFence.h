#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A pop-up that is a part of a fence's template and floats over that fence.
    struct UI_BuildFence : Component
    {
        float DeltaY = 200;
        Link<Object> myParent;

        FIELDS_AFTER(Component, DeltaY)
        OPERATIONS(&UI_BuildFence::Btn_Accept, &UI_BuildFence::Btn_Destroy)

        void Btn_Accept() {}
        void Btn_Destroy();

        void OnStart() override;
    };
}
