#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // Energy grass in a pool: who stands in it can't be seen.
    struct TerraGrass final : TerraTriggerController
    {
        Link<Object> Grass;

        FIELDS_AFTER(TerraTriggerController)

        void OnPersonNear(Person& person) override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        Link<Object> effect_;
    };
}
