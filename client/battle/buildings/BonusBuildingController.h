#pragma once

#include "platform/animation/Animator.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct BuildingFrontController;

    // Beside a building's view: it runs while it is whole, smokes while it is not, and a tap switches it.
    struct BonusBuildingController : Component
    {
        bool IsRunning = false;
        Link<Platform::Animator> Animator; // some have none

        FIELDS_AFTER(Component)

        void SetBuildingActive(bool active);
        void OnChangeHealth();
        virtual void BuildingOnClick();

        void OnStart() override;
        void OnEnable() override;

    protected:
        Link<BuildingFrontController> build_;
    };
}
