#pragma once

#include "client/core/InputManager.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // What takes the touches of the land, below all canvases: windows and panels that a test opens lie over it.
    inline Object& AddTouchedLand()
    {
        auto& land = Object::Create("Land");
        land.AddComponent<Canvas>().Order = -40;
        auto& pane = Object::Create("Touches", &land).AddComponent<Image>();
        pane.Area().Fill();
        pane.GetObject().AddComponent<InputManager>();
        return land;
    }
}
