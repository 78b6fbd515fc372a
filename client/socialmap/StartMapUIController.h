#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct MultyProgressInformerController;
    struct UIPlayController;

    // The screen of the world on the start map of the tutorial: drones and allies can be bought there at the small map,
    // and what that map does not need is hidden.
    struct StartMapUIController : Component
    {
        Link<UIPlayController> UI;
        Link<MultyProgressInformerController> DronProgress, AllyProgress;

        void OnStart() override;
        void OnFrame() override;

    private:
        Routine Adapt();

        FrameSkiper _fs{1};
    };
}
