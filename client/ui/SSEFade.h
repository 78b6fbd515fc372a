#pragma once

#include "platform/interface/Graphic.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // Lets the text or the image of its object blink a few times, and hides the object afterwards.
    struct SSEFade : Component
    {
        float StartFade = 0; // the low opacity
        float Speed = 0.5f;  // seconds of half a blink
        int Amout = 1;       // of blinks

        FIELDS_AFTER(Component, StartFade, Speed, Amout)
        OPERATIONS(&SSEFade::Play, &SSEFade::Stop)

        void Play(); // from the beginning
        void Stop();

        void OnWake() override { Clear(); }

    private:
        void Clear();

        Tween blinks_;
    };
}
