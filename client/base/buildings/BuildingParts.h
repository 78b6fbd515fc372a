#pragma once

#include <vector>

#include "client/battle/buildings/BonusBuildingController.h"
#include "client/battle/props/IEffectFromAnimation.h"
#include "platform/maths/Gradient.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Platform
{
    class ClipPlayer;
}

// Small components that give single kinds of buildings their looks.
namespace Trelvane::Client
{
    struct HowitzerController : BonusBuildingController
    {
        Link<Animator> _animator; // for a model that has its own elsewhere

        FIELDS_AFTER(BonusBuildingController, _animator)

        void OnStart() override;
    };

    struct NormalizatorController : BonusBuildingController, IEffectFromAnimation
    {
        Link<Object> FirstEf; // particles

        FIELDS_AFTER(BonusBuildingController, FirstEf)

        void SpawnEffect(int index) override;
    };

    // A field around a turret whose stars have the colour of its life.
    struct TurretLifeField : Component
    {
        Gradient LifeColor;
        Link<Object> Main, Hexagone, Pole; // particles
        Required<Object> Stars;
        float Life = 1;

        FIELDS_AFTER(Component, LifeColor, Main, Hexagone, Pole, Stars, Life)

        void OnFrame() override;

    private:
        float shown_ = -1;
    };

    // A gun that is dropped in its case and unpacks itself on the ground.
    struct GunGround : Component, IContactHandler
    {
        bool Grounded = false;
        std::vector<Link<ClipPlayer>> _Obj;
        std::vector<Link<Object>> _Del, _Act; // what goes then, and what comes

        FIELDS_AFTER(Component, _Obj, _Del, _Act)

        void OnContactBegin(const Contact& contact) override;

    private:
        void Unpack();
    };
}
