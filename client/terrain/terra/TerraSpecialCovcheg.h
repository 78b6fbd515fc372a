#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The columns of an ark, which rise and sink: the higher the terra's level, the more of their groups.
    struct TerraSpecialCovcheg final : Component
    {
        struct Colonna
        {
            Link<Platform::Transform> Transform;
            float StartY;
            float Height;

            void Move() const;
        };

        int Level = 0;
        float Intensity = 0.3F; // the share of a group's columns that moves at a time
        std::vector<std::vector<Colonna>> ColonnasGroups;

        FIELDS_AFTER(Component, Intensity)

        void OnStart() override;
        void OnFrame() override;

    private:
        float nextMove_ = 0;
    };
}
