#pragma once

#include <string>

#include "client/battle/HitInfoTypeE.h"

namespace Trelvane::Platform
{
    class Transform;
}

namespace Trelvane::Client
{
    struct Person;

    // Texts that pop up over a unit or a place.
    struct ShowInfoExt
    {
        static void ShowHitInfo(const Person* target, const std::string& text);
        static void ShowHitInfo(Platform::Transform* target, const std::string& text, HitInfoTypeE type,
                                HitIconInfoE icon);
    };
}
