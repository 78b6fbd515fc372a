/*
 * Declares the crystal's settings, its five states and the private steps between them. Other code
 * can read the state and set it through SetState, while goal, timer and routine stay inside.
 */
#pragma once

#include "base/Enum.h"
#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
}

namespace Trelvane::Platform
{
    class Animator;
    class NavAgent;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;

    ENUM(EBuddyState, int, Idle, Roam, MoveToHealing, Heal, Escape)

    // A crystal that walks about the base, mends buildings and runs from enemies.
    struct BuddyProfile : Component
    {
        EBonus Id{};
        Link<BuildingFrontController> BuildingToHeal;
        Link<Object> Effect; // shown while it heals
        float Healing = 5;   // points a second
        // Seconds; timer is set to this at each SetState and each new goal, then counts down.
        float timerCount = 10;

        FIELDS_AFTER(Component, Effect, Healing, timerCount)

        EBuddyState State() const { return state_; }
        void SetState(EBuddyState state);

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        void Enter();
        void Decide();
        // Not a plain question: it also picks or drops BuildingToHeal and may change the state.
        bool BuildingNeadHeal();
        void SetMovePosition(Vector3 point);
        bool MoveComplete() const;
        Routine Heal();

        EBuddyState state_ = EBuddyState::Idle;
        Vector3 movepos;
        float timer = 0;
        FrameSkiper FS{1};
        // Lets Enter see whether a Heal is still running before it starts another.
        RoutineLink HealRoutine;
        Link<Animator> animator_;
        Link<NavAgent> agent_;
    };
}
