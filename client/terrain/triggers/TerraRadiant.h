#pragma once

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // A charged rock. It explodes when the hero stays beside it, and sets off others near it.
    struct TerraRadiant final : TerraTriggerController
    {
        static constexpr float ActivationTime = 5;
        static constexpr float DamageRadius = 3;

        float ActivationRadius = 2;
        bool Activating = false; // it rumbles
        bool IsBoom = false;

        FIELDS_AFTER(TerraTriggerController)

        bool DistanceTest() const; // true: the hero is far enough
        void Boom();
        static void Damage(Person& person, float size);

        void DangerUpdate() override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        Link<Object> lightning_;
    };
}
