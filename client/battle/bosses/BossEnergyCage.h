#pragma once

#include <vector>

#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct SimulyantProfile;

    // A boss's cage of captive citizens. When it is shot down they come out armed.
    struct BossEnergyCage : Component
    {
        int SymulLvlBomus = 5; // their level above the hero's
        int SymulCount = 5;
        std::vector<Link<SimulyantProfile>> ListSymuly;

        FIELDS_AFTER(Component, SymulLvlBomus, SymulCount)

        void OnFrame() override;

    private:
        void AddCaptive();
        void OnChangeHealth();
        void Open();

        Link<BuildingFrontController> view_; // none until it has its unit
        int captives_ = 0;                   // made so far
        bool isOpen_ = false;
    };
}
