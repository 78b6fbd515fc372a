#pragma once

#include <functional>

#include "client/ui/AudioEvent.h"
#include "common/protocol/EScreen.h"
#include "platform/drawing/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One tab below the logo.
    struct LogoButtonHelper : Component
    {
        Link<Rectangle> ButtonImage; // its picture, lifted and dropped inside
        Link<Rectangle> Self;
        Link<Image> SelfImage;
        EScreen Category{};

        FIELDS_AFTER(Component, ButtonImage, Self, SelfImage, Category)
    };

    // Tabs that hang from the logo: the open one hangs lower. Another one comes down when the old one is up again.
    struct LogoButtonsController : Component
    {
        std::function<void()> onMoveCompleate; // the old tab has been pulled back
        float moveRange = 35;                  // how far an open tab hangs down
        Ref<Sprite> NotChooseButton, ChooseButton;
        EScreen CurCategory{};

        FIELDS_AFTER(Component, moveRange, NotChooseButton, ChooseButton)

        void Init();
        void ClickButton(Object& button);

    private:
        void PullBack(LogoButtonHelper& tab);
        void OpenNext();
        void Open(LogoButtonHelper& tab);

        Link<LogoButtonHelper> openButton_;
        Link<LogoButtonHelper> nextButton_; // while the open one goes up
    };
}
