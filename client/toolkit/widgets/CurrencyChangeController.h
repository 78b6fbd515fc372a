#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What the player has just gained: floats up from a place and goes.
    struct CurrencyChangeController : Component
    {
        Link<Object> Self; // gone in the end
        Link<Text> TextGold, TextKey, TextCristall, TextHeals;
        Link<Image> ImageGold, ImageKey, ImageCristall, ImageHeals;

        FIELDS_AFTER(Component, Self, TextGold, TextKey, TextCristall, TextHeals, ImageGold, ImageKey, ImageCristall,
                     ImageHeals)

        void ShowUpdateCurrency(int gold, int crystals, int keys, int healbox, Vector3 position);
        static void Animate(int count, const Link<Text>& text, const Link<Image>& image);
    };
}
