#pragma once

#include "base/Enum.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(ArmorParts4Add, int, None, RightHand, LeftHand, Torso, Light, Head, Hip, Fireout, Spine, Hummer,
         ArmorRoot = 99)

    // Marks the place of a figure where weapons, tools and effects are attached.
    struct ArmorPart4Add : Component
    {
        ArmorParts4Add ArmorPart = ArmorParts4Add::None;

        FIELDS_AFTER(Component, ArmorPart)
    };
}
