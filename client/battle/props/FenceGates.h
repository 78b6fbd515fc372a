#pragma once

#include <optional>

#include "client/terrain/IClick.h"
#include "platform/animation/Animator.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // On the gate in a fence. A tap lifts it for five seconds; two taps leave it ajar until the next one.
    struct FenceWallController : Component, IClick
    {
        static constexpr float TargetY = 2;

        bool IsUp = false;
        bool IsClose = false; // ajar

        FIELDS_AFTER(Component)

        void OnClick() override;

        void OnStart() override;
        void OnEnable() override;

    private:
        float Aim() const;
        Routine Move();

        std::optional<float> startY_; // of its parent, which is what moves
        bool waitSecondClick_ = false;
    };

    // A gate of light that a tap switches.
    struct FenceWallForcefield : Component, IClick
    {
        Required<Platform::Animator> Animator;
        bool Open = true;

        FIELDS_AFTER(Component, Animator, Open)

        void OnClick() override;

        void OnEnable() override;
    };
}
