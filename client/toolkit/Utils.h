#pragma once

#include <functional>

#include "platform/objects/Object.h"
#include "platform/time/Routine.h"

namespace Trelvane::Platform
{
    class Blur;
}

namespace Trelvane::Client
{
    // Whole panels that come and go: the opacity of everything that is drawn below an object, inactive parts too.
    struct Utils
    {
        using Action = std::function<void()>;

        static constexpr float FromNow = -1; // in place of the first opacity: as each part has it

        static void Fade(Object& root, float from, float to, float seconds, float delay = 0,
                         Action onFinished = nullptr);
        static void FadeWithRichText(Object& root, float from, float to, float seconds, float delay = 0,
                                     Action onFinished = nullptr);
        static void FadeSimple(Object& object, float from, float to, float seconds, float delay = 0,
                               Action onFinished = nullptr); // it alone
        static void Fade(Object& root, float alpha);
        static void FadeKill(Object& root); // where it stands
        static void FadeAndHide(Object& root, float seconds);
    };
}
