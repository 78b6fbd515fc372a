#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // The warning over somebody who lacks something; a tap leads to where it is sold.
    struct FloatImageController : Component
    {
        Required<Platform::Image> Image, ImageFon;
        Required<Platform::Button> Button;

        FIELDS_AFTER(Component, Image, Button, ImageFon)

        Link<Transform> Target;

        void Show(const Transform& target, const Ref<Sprite>& sprite);
    };

    // An icon over a point of the ground.
    struct StaticFloatImageController : Component
    {
        Required<Platform::Image> Image;

        FIELDS_AFTER(Component, Image)

        Vector3 Pos;

        void Show(Vector3 pos, const Ref<Sprite>& sprite);
    };

    // A widget that was put into the world: it moves to the buttons' canvas and stays over the place where it stood,
    // for as long as what it belonged to is there.
    struct UI_pickPosition : Component
    {
        float DeltaY = 200;

        FIELDS_AFTER(Component, DeltaY)

        void OnStart() override;

    private:
        void MoveToCanvas();
    };
}
