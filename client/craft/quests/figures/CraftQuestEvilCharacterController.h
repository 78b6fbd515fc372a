#pragma once

#include <functional>

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    ENUM(EEvilAnimState, int, Appear, Fear, Hurt, EyeMoving, Dissapear)

    // The figure of the evil character. He is hidden until the quest or the evil element brings him on.
    struct CraftQuestEvilCharacterController : Component
    {
        using AnimState = EEvilAnimState;
        using Action = std::function<void()>;

        static inline Link<CraftQuestEvilCharacterController> I;

        Required<Image> MyImage;
        Required<Image> FilledCover; // fills while he charges
        Required<CustomAnimation> Animation, EyeAnimation, Lighting;
        AnimState CurrentAnimState = AnimState::Dissapear;

        FIELDS_AFTER(Component, MyImage, FilledCover, Animation, EyeAnimation, Lighting)

        // Only his coming and going take time; the other states never call the actions.
        void PlayAnimation(AnimState state, Action startAction = nullptr, Action endAction = nullptr);
        void ShowCharging(bool isCharging);

        void OnWake() override;
        void OnStart() override;
    };
}
