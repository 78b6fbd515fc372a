/*
 * Holds the settings for the cost of a picture. SetLevel derives a set of them from one number,
 * and Fitted adjusts the resolution to the measured pace.
 */
#include "platform/world/Quality.h"

#include <algorithm>

#include "platform/screen/Window.h"
#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    Quality& Quality::Current()
    {
        static Quality current;
        return current;
    }

    void Quality::SetLevel(int level)
    {
        Level = std::clamp(level, 0, 2);
        // Level 1, for example, means hard shadows up to 40 metres, 2 samples a pixel, plain
        // texture lookups and reflections.
        Shadows = Level == 0 ? EShadows::None : Level == 1 ? EShadows::Hard : EShadows::Soft;
        ShadowDistance = Level == 2 ? 60 : 40;
        SmoothEdges = Level == 2 ? 4 : Level == 1 ? 2 : 1;
        Anisotropy = Level == 2 ? 4 : 1;
        HasReflections = Level > 0;
    }

    void Quality::SetVerticalSync(int frames)
    {
        verticalSync_ = std::clamp(frames, 0, 4);
        // Without a window the number is still kept.
        if (auto* window = Window::Current())
            window->SetVerticalSync(verticalSync_);
    }

    int Quality::ShadowSize() const
    {
        return Shadows == EShadows::None ? 0 : Shadows == EShadows::Hard ? 1024 : 2048;
    }

    float Quality::Fitted(bool isDynamic)
    {
        constexpr float Step = 0.125f, Least = 0.5f, Pause = 1;
        if (!IsResolutionAutomatic || !isDynamic)
            return Resolution;
        const float now = Clock::UnscaledSeconds(), pace = Clock::FramesASecond();
        if (now < changed_) // the clock began anew
            changed_ = now;
        if (now - changed_ >= Pause && pace > 0)
        {
            changed_ = now;
            // With 30 frames wanted, a pace below 27 lowers the resolution by an eighth and one
            // above 37.5 raises it. The gap between keeps it from swinging to and fro.
            if (pace < WantedFrames * 0.9f)
                fitted_ = std::max(Least, fitted_ - Step);
            else if (pace > WantedFrames * 1.25f)
                fitted_ = std::min(1.0f, fitted_ + Step);
        }
        return Resolution * fitted_;
    }
}
