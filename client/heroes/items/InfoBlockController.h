#pragma once

#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Lets a scanning grid slide over a block of information for ever.
    struct InfoBlockController : Component
    {
        Required<Rectangle> Setka;
        float Step = 4;     // the height of one step of the grid
        float Speed = 0.3f; // its seconds

        FIELDS_AFTER(Component, Setka, Step, Speed)

        void OnWake() override { Slide(*Setka, Step, Speed); }

        static void Slide(Rectangle& grid, float step, float seconds);
    };
}
