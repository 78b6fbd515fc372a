#pragma once

#include <vector>

#include "platform/animation/Animator.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Common
{
    struct PlayerSlot;
}

namespace Trelvane::Client
{
    struct GridCell;

    // A cargo drone that brings a finished order down beside the landing capsule, and waits until it is taken.
    struct DelivererController : Component
    {
        static constexpr Vector3 Up{0, 20, 0}; // from where it comes
        static inline std::vector<Link<DelivererController>> All;

        Required<Animator> Anim;
        Required<ParticleSystem> FlyOutEffect;

        FIELDS_AFTER(Component, Anim, FlyOutEffect)

        static Routine ShowDelivery(); // one for each finished order that has none
        void FlyIn(Vector3 position);
        void ShowButton();
        void FlyOut();

        void OnWake() override;
        void OnDestroy() override;

    private:
        static void Deliver(const Ref<PlayerSlot>& slot);

        Ref<PlayerSlot> slot_;
        Link<GridCell> cell_;    // that it keeps free of buildings
        bool isWaiting_ = false; // it has landed, and was not yet sent off
    };
}
