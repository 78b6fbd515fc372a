#pragma once

#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A letter that folds out.
    struct MailDetailedController : Component
    {
        Required<Text> FromText, Count;
        Required<Rectangle> ArrowTransform;
        Required<Object> MessageBody;

        FIELDS_AFTER(Component, FromText, Count, ArrowTransform, MessageBody)
        OPERATIONS(&MailDetailedController::OnOpenCloseClick)

        bool IsOpened = false;

        void OnOpenCloseClick();
    };
}
