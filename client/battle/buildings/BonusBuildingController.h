#pragma once

#include "client/battle/buildings/BuildingBehaviour.h"

namespace Trelvane::Client
{
    // A building that runs while it is whole and smokes while it is not. A tap switches it on and off.
    struct BonusBuildingController : BuildingBehaviour
    {
        bool IsRunning = false;

        FIELDS_AFTER(BuildingBehaviour)

        void SetBuildingActive(bool active);
        void OnChangeHealth();
        void BuildingOnClick() override;

        void OnEnable() override;

    protected:
        void OnLanded() override;
    };
}
