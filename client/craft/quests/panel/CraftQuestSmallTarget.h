#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The row of one goal: in words on the panel's cover, in numbers alone while the panel is closed.
    struct CraftQuestSmallTarget : Component
    {
        Required<Image> Icon;
        Required<Text> Label;
        Required<Object> CompleteCheck;

        int GoalId = -1;

        FIELDS_AFTER(Component, Icon, Label, CompleteCheck)
    };
}
