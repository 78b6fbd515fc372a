#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // A tank, a storage, a clutch, a crystal bed or a fallen soldier: a puzzle opens it, once.
    struct TerraStorage final : TerraTriggerController
    {
        static inline Link<TerraStorage> LastOpen; // whose puzzle runs

        Link<Object> LootEffectTransform; // where it glows; none: its own place

        FIELDS_AFTER(TerraTriggerController, LootEffectTransform)

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Storage; }
        void DestroyByDron() override;
        void ShowTakeEffekt(Animator* animator) override;
        void TakeCollection(const Transform& taker) override;
        void AddGoldButton() override;
        void Refill(); // it can be opened again

        void OnStart() override;

    private:
        Link<Object> effect_;
    };
}
