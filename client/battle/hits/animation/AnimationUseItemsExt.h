#pragma once

#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/craft/ArmorPart4Add.h"
#include "client/toolkit/looks/EEnviroment.h"

namespace Trelvane::Common
{
    enum class EVisualEffect : int;
}

namespace Trelvane::Platform
{
    class Animator;
}

namespace Trelvane::Client
{
    // Tools and effects at the points of a figure. Each call answers what it made, for the caller to take away.
    struct AnimationUseItemsExt
    {
        static ArmorPart4Add* GetArmorPart(const Animator& animator, ArmorParts4Add part);
        static Transform* ShowEffectInPart(const Animator& animator, EVisualEffect effect, ArmorParts4Add part,
                                           float time);
        static Transform* StartUseItem(Animator& animator, ESpecialAnimation anim, EEnviroment obj,
                                       ArmorParts4Add part);

        static Transform* UseHummer(Animator& animator, bool wall);
        static Transform* UseScanner(Animator& animator);
        static Transform* UseArms(Animator& animator, ESpecialAnimation animation);
        static Transform* UsePanel(Animator& animator);
    };
}
