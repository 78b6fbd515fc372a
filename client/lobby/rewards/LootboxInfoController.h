#pragma once

#include "common/player/goods/AnyItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    struct FullInfoSetkaController;

    // The corner of a prize's card that grows over it and tells what the prize is.
    struct LootboxInfoController : Component
    {
        Required<Button> InfoButton;
        Required<Rectangle> InfoButtonRect;
        Required<Graphic> InfoImage;
        Link<Object> ToDisableOnShow;
        float InfoScale = 1; // where the card itself is drawn smaller, what it tells is not

        FIELDS_AFTER(Component, InfoButton, InfoButtonRect, InfoImage, ToDisableOnShow, InfoScale)

        AnyItem Item;
        bool IsInfoShow = false;

        void OnWake() override;

        void Init(const AnyItem& item) { Item = item; }
        void InfoShow(bool show);

    private:
        FullInfoSetkaController& FullInfo();

        Link<FullInfoSetkaController> fullInfo_;
        Vector2 startInfoSize_;
    };
}
