#pragma once

#include <functional>

#include "client/chat/mail/LetterBox.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A letter that folds out. Its count is the day on which it came.
    struct MailDetailedController : Component
    {
        Required<Text> FromText, Count, Body, Star;
        Required<Rectangle> ArrowTransform;
        Required<Object> MessageBody;

        FIELDS_AFTER(Component, FromText, Count, Body, Star, ArrowTransform, MessageBody)
        OPERATIONS(&MailDetailedController::OnOpenCloseClick, &MailDetailedController::Mark)

        bool IsOpened = false;

        void Show(const Ref<Letter>& letter, std::function<void()> onRead);
        void OnOpenCloseClick();
        void Mark(); // or no longer

    private:
        void ShowState();

        Ref<Letter> letter_;
        std::function<void()> onRead_;
    };
}
