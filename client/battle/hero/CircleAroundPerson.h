#pragma once

#include <span>
#include <vector>

#include "client/battle/units/TargetDescription.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class LineRenderer;
}

namespace Trelvane::Client
{
    // A ring on the ground around an enemy whom the hero's next attack would reach.
    struct CircleAroundPerson : Component
    {
        Required<LineRenderer> Circle;
        Link<Person> Target;

        FIELDS_AFTER(Component, Circle)

        void Show(const TargetDescription& m, float podsvetkasSize, bool red);
    };

    struct CircleAroundPersonExt
    {
        static constexpr float PodsvetkaSize = 1.86f; // of a ring, in radii of its unit

        static inline std::vector<Link<CircleAroundPerson>> Podsvetkas;

        static void ShowTargets(std::span<const TargetDescription> toShow);
        static void ShowTargets(std::span<const TargetDescription> toShow, const CircleAroundPerson& podsvetkaPrefab,
                                Object* root, float podsvetkaSize, bool red);
    };
}
