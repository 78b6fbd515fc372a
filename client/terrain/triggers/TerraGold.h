/*
 * Declares a trigger that can be taken once and overrides only its waking, its group and its
 * taking; the rest is inherited.
 */
#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // A nugget on the ground.
    struct TerraGold final : TerraTriggerController
    {
        FIELDS_AFTER(TerraTriggerController)

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Once; }
        void TakeCollection(const Transform& taker) override;
        void OnWake() override;
    };
}
