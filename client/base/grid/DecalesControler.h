#pragma once

#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
    struct BuildingTemplate;
}

namespace Trelvane::Client
{
    // The marks that buildings leave on the ground. A new one replaces those that it covers.
    struct DecalesControler : Component
    {
        static inline Link<DecalesControler> I;

        std::vector<Link<Transform>> Decales;

        FIELDS_AFTER(Component)

        void ShowDecal(const Building& building);
        void OnBuildingTemplate(const BuildingTemplate& buildings);

        void OnWake() override;
        void OnEnable() override;
    };
}
