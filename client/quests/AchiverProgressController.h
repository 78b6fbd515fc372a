#pragma once

#include <utility>
#include <vector>

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EMainTargetGroup : int;
    struct AchiverTarget;
}

namespace Trelvane::Client
{
    // A caption over a bar that grows; in the race for a target also the places of its rivals and prizes.
    struct AchiverProgressController : Component
    {
        using Rival = std::pair<int, Color>; // below 0: he does not take part

        static constexpr int StaticChilds = 3; // those behind them are marks
        static constexpr Vector2 Size64{64, 64};

        Required<Text> Title;
        Required<Platform::Image> ProgressBack, ProgressFront;
        Link<Platform::Image> Image; // also the pattern of the marks
        float DeltaX = 16;           // added to the width of every bar

        FIELDS_AFTER(Component, Title, ProgressBack, ProgressFront, Image, DeltaX)

        void Show(const std::string& title, float current, float max, const Ref<Sprite>& sprite = nullptr);
        void ShowNoInfo(const std::string& title, float current, float max, const Ref<Sprite>& sprite = nullptr);
        void Show(EMainTargetGroup target, const std::vector<AchiverTarget>& targets, float current, float max,
                  std::vector<Rival> rivals);
        void ShowProgress(float current, float max) { ShowProgressLine(*ProgressFront, current, max); }
        void ShowProgressLine(Platform::Image& progress, float current, float max);
        void ShowImageOnLine(float current, float max, Platform::Image& image, float y, float duration);

    private:
        void ShowRivals(std::vector<Rival> rivals, float max);
        void ShowPrizes(const std::vector<AchiverTarget>& targets);
        void ShowMedal(EMainTargetGroup target, float max);
        Platform::Image& AddMark();
    };
}
