#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct TitanPart;
}

namespace Trelvane::Client
{
    // A part of the titan's figure. Who has a ticket takes a free one by a tap.
    struct TitanPartController : Component
    {
        Required<Button> PartButton;
        Required<Image> ProgressImage;

        FIELDS_AFTER(Component, PartButton, ProgressImage)

        Ref<TitanPart> Part;
        int Index = 0;

        void Show(const Ref<TitanPart>& part, int index);
        static void SelectPart(Button& button, int index);
        static bool HasTicket();
    };
}
