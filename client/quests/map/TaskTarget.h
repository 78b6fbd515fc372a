/*
 * Declares the widgets of a task icon, which Init fills and the map may then alter.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Task;
}

namespace Trelvane::Client
{
    // A task on the map.
    struct TaskTarget : Component
    {
        // Init sets no click here; the map adds one for a started task that creates a character.
        Required<Platform::Button> MetallUnder; // its plate
        Required<Image> Icon;
        Required<Text> Label; // its number
        Required<Image> Check;
        Required<Text> FlagLabel;
        Required<Platform::Button> Button;

        FIELDS_AFTER(Component, MetallUnder, Icon, Label, Check, FlagLabel, Button)

        void Init(const Common::Task& task);
    };

    struct TaskTargetDouble : TaskTarget
    {
        Link<Image> Icon2;

        FIELDS_AFTER(TaskTarget, Icon2)
    };
}
