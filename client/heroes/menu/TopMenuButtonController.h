#pragma once

#include <vector>

#include "common/protocol/EScreen.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    struct LeftPanelController;

    // The tab of one section.
    struct TopMenuButton : Component
    {
        Required<Rectangle> ButtonImage; // the mark that drops in
        Required<Rectangle> Self;
        Required<Image> SelfImage;
        EScreen Category = EScreen::None;

        FIELDS_AFTER(Component, ButtonImage, Self, SelfImage, Category)

        void OnWake() override;
    };

    // The sections of the hero menu: hero, craft and map.
    struct TopMenuButtonController : Component
    {
        static inline Link<TopMenuButtonController> I;

        std::vector<Link<Object>> ButtonList;
        Ref<Sprite> NotChooseButton, ChooseButton;
        EScreen CurCategory = EScreen::None; // from the moment in which its tab has dropped

        FIELDS_AFTER(Component, ButtonList, NotChooseButton, ChooseButton)

        void Init(const Link<LeftPanelController>& panel);
        void ClickButton(const Link<Object>& button);

        void OnWake() override;

    private:
        void Open();

        Link<TopMenuButton> openButton_;
        Tween move_;
    };
}
