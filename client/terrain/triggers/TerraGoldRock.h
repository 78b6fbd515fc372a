#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // A block of a terra with gold in it. The server knows no record of it.
    struct TerraGoldRock final : TerraTriggerController
    {
        FIELDS_AFTER(TerraTriggerController)

        float GetTakeTime() const;

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Once; }
        void TakeCollection(const Transform& taker) override;
        void OnWake() override;

    private:
        float size_ = 1;
    };
}
