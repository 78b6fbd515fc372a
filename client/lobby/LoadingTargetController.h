#pragma once

#include "common/quests/goals/EMainTarget.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The card of one goal of a location, on the loading screen.
    struct LoadingTargetController : Component
    {
        EMainTarget Target = EMainTarget::None;
        Link<Image> BorderImage; // around the chosen one
        Link<Image> TargetImage, MedalImage, ResultImage;
        Link<Text> NumberText, TitleText, SubtitleText;

        FIELDS_AFTER(Component, BorderImage, TargetImage, MedalImage, ResultImage, NumberText, TitleText, SubtitleText)

        void Show(EMainTarget target, int number, bool isSelected);
    };
}
