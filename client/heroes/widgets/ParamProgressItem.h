#pragma once

#include <string>

#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An upright bar: a value, the most that it can become, and its last change.
    struct ParamProgressItem : Component
    {
        Required<Text> Ico, Value, Name;
        Required<Image> Add, Progress, ProgressLimit;
        Required<Rectangle> ProgressBack;
        float AddSize = 4; // by which the marker is higher than the change

        FIELDS_AFTER(Component, Ico, Value, Name, Add, Progress, ProgressLimit, ProgressBack, AddSize)

        void Show(float add, float current, float limit, float min, float max, std::string_view ico,
                  const std::string& name = {});

    private:
        void ShowProgressLine(Image& progress, float share);
    };
}
