/*
 * Declares a button that shows a bonus's icon, name and count and passes a tap on to the callback
 * given to Show, which may be empty.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct PlayerBonus;
}

namespace Trelvane::Client
{
    // A bonus that is taken with a tap.
    struct SimpleBonusButton : Component
    {
        Required<Button> Btn;
        Required<Text> Count, Name;
        Required<Image> Ico;

        FIELDS_AFTER(Component, Btn, Count, Ico, Name)

        void Show(const PlayerBonus& bonus, std::function<void()> onTake);
    };
}
