#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A probe that is moved over the grid and tells whether a capsule could land around it.
    struct GridPossibilityLanding : Component
    {
        static constexpr float Increment = 0.5F;

        static inline Link<GridPossibilityLanding> I;

        bool isMove = false;

        FIELDS_AFTER(Component)

        bool CheckPossibilityLanding(bool checkTactical, int radius) const;
        bool MoveGrid(Vector3 point, int radius, float addPos); // it keeps away from the hero

        static float RoundToFraction(float value, float fraction);
        static Vector3 RoundToFraction(Vector3 value, float fraction, float add); // on the ground

        void OnWake() override;
    };
}
