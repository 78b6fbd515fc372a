#pragma once

#include <string>

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // An upright bar: how far the account is on its way to the next reward, and what the present location adds.
    struct ProgressController : Component
    {
        static constexpr float HeightTotal = 408;
        static constexpr float HeightAdd = 300;
        static constexpr float AddMaxY = 130;

        Link<Rectangle> Progress;
        Link<Rectangle> ProgressTop, ProgressAdd; // marks
        Link<Text> ProgressText;

        FIELDS_AFTER(Component, Progress, ProgressTop, ProgressAdd, ProgressText)

        void Show(float total, float addkoef, int add, const std::string& name); // total and addkoef in whole bars
    };
}
