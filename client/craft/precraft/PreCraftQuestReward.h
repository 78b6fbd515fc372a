#pragma once

#include <functional>

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A prize or a perk as a small picture on a ground, with a caption and the number of its quest.
    struct PreCraftQuestReward : Component
    {
        static constexpr const char* Template = "UI/Craft/RewardPref";

        Required<Image> ImageOn, ImageUnder;
        Required<Text> Label, number;
        float MaxSize = 96;

        FIELDS_AFTER(Component, ImageOn, ImageUnder, Label, number, MaxSize)

        static PreCraftQuestReward& Create(Object& parent);

        void SetImages(const Ref<Sprite>& on, const Ref<Sprite>& under, const std::string& text);
        void SetButton(std::function<void()> imageOn, std::function<void()> imageUnder); // either may be none
        void SetNumber(bool finish, int count);
    };
}
