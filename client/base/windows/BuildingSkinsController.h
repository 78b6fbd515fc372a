#pragma once

#include <functional>

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct BuildingType;
}

namespace Trelvane::Client
{
    struct BuildingSkinController : Component
    {
        Required<Platform::Image> Image;
        Required<Platform::Button> Button;

        FIELDS_AFTER(Component, Image, Button)
    };

    // A kind of building and the other looks that it can have at one of its forms.
    struct BuildingSkinsController : Component
    {
        using OnChoice = std::function<void(const BuildingType&, int form)>;

        Required<Object> SkinsRoot;
        PoolInstancer<const BuildingType*, BuildingSkinController> Skins;

        FIELDS_AFTER(Component, SkinsRoot)

        void Show(const BuildingType& type, int form, const OnChoice& onClick);
    };
}
