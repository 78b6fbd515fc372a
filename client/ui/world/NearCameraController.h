#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The button that lets the near camera turn with the hero.
    struct NearCameraController : Component
    {
        Required<Button> Camera;

        FIELDS_AFTER(Component, Camera)

        void OnWake() override;
        void OnFrame() override;

        void Show(bool near) { Camera->SetActive(near); }
        void OnClickCamera();
        void SwichRotateCamera(bool enable);
    };
}
