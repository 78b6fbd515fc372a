#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A button that shows a ribbon, and hides it again.
    struct InfoOpenImageController : Component
    {
        Required<Image> LentaImage;
        Required<Button> OpenButton;

        FIELDS_AFTER(Component, LentaImage, OpenButton)

        bool IsShow = false;

        void OnWake() override;
        void ShowLenta();
    };
}
