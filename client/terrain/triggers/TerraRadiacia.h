#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // A pool of ether that drains who wades in it.
    struct TerraRadiacia final : TerraTriggerController
    {
        static constexpr float AddVitality = -5;

        FIELDS_AFTER(TerraTriggerController)

        void OnPersonNear(Person& person) override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        Link<Object> effect_;
    };
}
