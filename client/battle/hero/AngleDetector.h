#pragma once

#include <vector>

#include "base/Enum.h"
#include "base/Event.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class LineRenderer;
}

namespace Trelvane::Client
{
    struct Person;

    ENUM(AllowTargetTypeE, int, Mobs, Players)

    // Tells which units come into a sector ahead of its object, and which leave it.
    struct AngleDetector : Component
    {
        Event<bool, Person&> OnDetectorEnter, OnDetectorLeave; // with FarAngle, so that one handler serves two

        AllowTargetTypeE AllowedTargets = AllowTargetTypeE::Mobs;
        bool FarAngle = false;
        Link<Transform> SelfRoot; // the owner, who does not count; without him nobody does
        float Radius = 8;
        float Height = 10;       // half of it below
        float RealAngle = 90;    // half of it to each side
        Link<LineRenderer> Cone; // where there is one, it shows the sector's far edge
        std::vector<Link<Person>> Targets;

        FIELDS_AFTER(Component, AllowedTargets, FarAngle, SelfRoot, Radius, Height, RealAngle, Cone)

        void Init(float radius, float angle, AllowTargetTypeE targets);
        void OnFrame() override;

    private:
        bool Counts(const Person& unit) const;
        bool Covers(const Person& unit) const;
    };
}
