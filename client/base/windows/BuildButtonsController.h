#pragma once

#include "platform/interface/Button.h"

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
        Required<BuildingSkinsController> Skins;
        Required<Button> OkBtn, RotBtn, NextBtn, CancelBtn;

        FIELDS_AFTER(Component, Skins, OkBtn, RotBtn, NextBtn, CancelBtn)

        void Show(const Building& building);

        void OnWake() override;
    };
}
