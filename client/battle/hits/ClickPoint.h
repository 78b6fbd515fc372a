#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class LineRenderer;
    class Renderer;
}

namespace Trelvane::Client
{
    // The mark of a tap on the ground: a dot, and a ring that widens while both fade.
    struct ClickPoint : Component
    {
        Required<Renderer> Img;
        Required<LineRenderer> Ring;

        FIELDS_AFTER(Component, Img, Ring)

        void Play();

    private:
        Routine Spread();
    };
}
