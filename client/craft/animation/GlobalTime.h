#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    struct ElementShadow;

    // Makes the small free-standing things that all craft screens use. Places are in the world; what is made has
    // the scale of its parent and takes no touches.
    struct GlobalTime
    {
        static Image& CreateImage(Vector2 pos, Object& father, const std::string& sprite); // at its native size
        static ElementShadow& CreateElement(Object& father, const std::string& elementId);

        // It plays at once. Callbacks go to its ActiveAnimation.
        static CustomAnimation& CreateAnimationForAtlass(Vector2 pos, Object& father, const std::string& animpath,
                                                         CustomAnimation::How how = {.IsDestroyOnEnd = true},
                                                         CustomAnimation::Action endPlay = nullptr);

        // The flash in which a prize appears; act is told every picture's number.
        static CustomAnimation& PrizeAnimation(Vector2 pos, Object& parent, bool isArmor, std::function<void(int)> act);
    };
}
