#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct BuildingSkinsController;

    // The bar that lands, turns or drops the dummy. Its template is "UI/Base/BuildButtons".
    struct BuildButtonsController : Component
    {
        Required<Text> Title; // what is being placed
        Required<BuildingSkinsController> Skins;
        Required<Button> OkBtn, RotBtn, NextBtn, CancelBtn;

        FIELDS_AFTER(Component, Title, Skins, OkBtn, RotBtn, NextBtn, CancelBtn)

        void Show(const Building& building);

        void OnWake() override;
        void OnEnable() override;
    };
}
