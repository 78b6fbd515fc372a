#pragma once

#include <vector>

#include "base/Enum.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(EGrass, int, Normal, Podval, Korniz)

    // The templates of grass: for open ground, for basements and for ledges.
    struct GrassData final : Component
    {
        std::vector<Link<Object>> Grasses, PodvalG, KornizG;

        FIELDS_AFTER(Component, Grasses, PodvalG, KornizG)

        Object* Create(EGrass type, Object& parent, Vector3 position, float height) const; // 0: the position's own
    };
}
