#pragma once

#include <functional>
#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct TerraBuildingInstancer;

    // A small button with a price that hangs over a thing of the world. Its template is "UI/Base/FloatButton".
    struct FloatButtonController : Component
    {
        Required<Platform::Image> Image;
        Required<Platform::Button> Button;
        Required<Platform::Text> Text;
        Link<Transform> Target;

        FIELDS_AFTER(Component, Image, Button, Text)

        void Show(Transform& target, const Ref<Sprite>& image, const std::string& text, std::function<void()> onClick);
        void Show(const Ref<Building>& building, Transform& dummy, bool restore, TerraBuildingInstancer* terraBuilding);
        void Show(Transform& stone); // has a drone destroy it
    };
}
