#pragma once

#include <functional>

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    struct CustomAnimation;

    ENUM(EEvilAnimState, int, Appear, Fear, Hurt, EyeMoving, Dissapear)

    // The figure of the evil character. He is hidden until the quest or the evil element brings him on.
    struct CraftQuestEvilCharacterController : Component
    {
        using AnimState = EEvilAnimState;
        using Action = std::function<void()>;

        static inline Link<CraftQuestEvilCharacterController> I;

        Ref<Sprite> BaseImage;
        Required<Image> MyImage;
        Required<Image> FilledCover; // fills while he charges
        Required<Object> EyePlace, LightingPlace;
        Link<CustomAnimation> Animation, EyeAnimation, Lighting;
        AnimState CurrentAnimState = AnimState::Dissapear;

        FIELDS_AFTER(Component, BaseImage, MyImage, FilledCover, EyePlace, LightingPlace)

        // Only his coming and going take time; the other states never call the actions.
        void PlayAnimation(AnimState state, Action startAction = nullptr, Action endAction = nullptr);

        void OnWake() override;
        void OnStart() override;
    };
}
