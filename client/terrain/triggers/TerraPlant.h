#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/looks/EEnviroment.h"

namespace Trelvane::Common
{
    enum class EPersonGoup : int;
}

namespace Trelvane::Client
{
    // A predatory plant: it grows in three steps, and bites at night.
    struct TerraPlant final : TerraTriggerController
    {
        static constexpr float ActivationRadius = 1;
        static constexpr float MaxScale = 0.7F;

        bool IsTaked = false; // its reward has not grown again yet

        FIELDS_AFTER(TerraTriggerController)

        static void IstantiatePlant(const Ref<TerraTrigger>& trigger);
        static void IstantiatePlant(const Ref<TerraTrigger>& trigger, EEnviroment env, float scale);
        static float GetDamage(EPersonGoup group); // in parts of what the bitten limb has left
        void Shake(float force);

        void DestroyByDron() override { DestroyObject(); }
        void RareUpdate() override;
        void OnPersonNear(Person& person) override;
        void OnStart() override;

    private:
        void GrowInto(EEnviroment env, float scale);
    };
}
