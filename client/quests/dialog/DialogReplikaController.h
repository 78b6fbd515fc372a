/*
 * Puts the line it is given into one text widget, in place of what stood there.
 */
#pragma once

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // What a narrator says.
    struct DialogReplikaController : Component
    {
        Required<Text> ReplikaText;

        FIELDS_AFTER(Component, ReplikaText)

        void Show(const std::string& text) { ReplikaText->Content = text; }
    };
}
