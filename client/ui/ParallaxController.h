#pragma once

#include "platform/interface/FramePlayer.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The landscape behind the start screen: its layers come in one after the other and follow the tilt of the device,
    // the near ones more than the far ones.
    struct ParallaxController : Component
    {
        using Layer = Link<Object>;

        Vector2 CenterPosition;
        Link<FramePlayer> FirstScreenLines;
        Layer Layer1, Layer1b, Layer2, Layer3, Layer4; // the nearest first
        Layer LayerPlanet, LayerMoon, LayerCloud;
        Vector3 GyroPosition;
        float MovePosition = 0;
        bool IsStop = false;   // the near layers stand still
        bool IsStoped = false; // with IsStop: all of them

        FIELDS_AFTER(Component, FirstScreenLines, Layer1, Layer1b, Layer2, Layer3, Layer4, LayerPlanet, LayerMoon,
                     LayerCloud, IsStop, IsStoped)

        void OnStart() override;
        void OnFrame() override;

    private:
        void Parallax(const Layer& layer, float effect) const;
        void MovePlanet() const;
    };
}
