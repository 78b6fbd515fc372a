#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct TerraWarInfoUI;

    // Keeps the panels that tell of the neighbours at the edges of the hero's terra. Each slides along its edge with
    // him.
    struct TerraWarInfosMover : Component
    {
        static constexpr float TerraInfoDistance = 5;     // from an edge: there its panel shows
        static constexpr float MapSizeForWarInfo = 10.5f; // from the edge's middle: no farther does it follow

        static inline Link<TerraWarInfosMover> I;

        Required<TerraWarInfoUI> TopInfo, RightInfo, BottomInfo, LeftInfo;

        FIELDS_AFTER(Component, TopInfo, RightInfo, BottomInfo, LeftInfo)

        void OnWake() override { I = this; }
        void OnStart() override;
        void OnFrame() override;
    };
}
