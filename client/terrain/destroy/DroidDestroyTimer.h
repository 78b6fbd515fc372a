#pragma once

#include <functional>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
}

namespace Trelvane::Platform
{
    class Ring;
}

namespace Trelvane::Client
{
    // The countdown over a place where a drone works.
    struct DroidDestroyTimer final : Component
    {
        Required<Ring> Progress;
        Required<Image> Gold; // a radar pays for the work
        Required<Button> Uskor;
        Required<Text> TimeText;
        float ScaleMod = 1.2F;
        float ScaleTime = 1;
        int Cost = 0; // drones that the server will take for this work
        std::function<void()> OnTimerEnd;
        std::function<float()> Passed; // seconds since its beginning; without it the game's own clock tells

        FIELDS_AFTER(Component, Progress, Gold, Uskor, TimeText, ScaleMod, ScaleTime)

        float Timeout() const { return timeout_; }    // seconds in all
        bool IsHurried() const { return isHurried_; } // by a speed-up

        void Init(float timeout, Vector3 pos, bool showGold, bool lowLimit, std::function<void()> onTimerEnd,
                  EBonus uskor);

        void OnFrame() override;

    private:
        float Elapsed() const;

        float timeout_ = 0;
        float startTime_ = 0;
        int shownSeconds_ = -1;
        bool isInit_ = false;
        bool isHurried_ = false;
    };
}
