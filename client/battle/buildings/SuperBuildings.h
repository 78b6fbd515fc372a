#pragma once

#include <vector>

#include "client/battle/buildings/BonusBuildingController.h"
#include "client/battle/props/IEffectFromAnimation.h"
#include "platform/physics/Collider.h"
#include "platform/time/Routine.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    struct CatapultHelper;

    // The super buildings that answer a tap with a show of their own.

    // Opens its roof for five seconds.
    struct SArmoryController final : BonusBuildingController
    {
        Required<Collider> Body;

        FIELDS_AFTER(BonusBuildingController, Body)

        void BuildingOnClick() override;
    };

    // Unfolds and folds.
    struct SBlackCubeController final : BonusBuildingController
    {
        Required<Transform> Effect; // its first child grows
        Required<Collider> Body;

        FIELDS_AFTER(BonusBuildingController, Effect, Body)

        bool IsOpen() const { return isOpen_; }
        void SetOpen(bool isOpen);
        void BuildingOnClick() override;

    private:
        bool isOpen_ = false;
    };

    // Raises and lowers its arms.
    struct SCatapultController final : BonusBuildingController
    {
        std::vector<Link<CatapultHelper>> Cata;
        bool IsRaised = false;

        FIELDS_AFTER(BonusBuildingController, Cata)

        void BuildingOnClick() override;
    };

    // Throws sparks at each of the two strokes of its hammer.
    struct SKuznicaController final : BonusBuildingController, IEffectFromAnimation
    {
        Link<ParticleSystem> FirstEf, SecondEf;

        FIELDS_AFTER(BonusBuildingController, FirstEf, SecondEf)

        void SpawnEffect(int number) override;
    };

    // The barrel shows a mark while its brew is ready.
    struct SBochkaController final : BuildingBehaviour
    {
        FIELDS_AFTER(BuildingBehaviour)

    private:
        void EverySecond() override;

        int seconds_ = 0;
    };
}
