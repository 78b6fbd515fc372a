#pragma once

#include <functional>

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    struct CustomAnimation;

    ENUM(EGoodAnimState, int, Idle, Fear, Hurt, Attack, Talk, Death, Win, Appear, ArmorHurt, Wear, Unwear)

    // The player's helper beside the board. In a hired hero's armour he hardly moves: only its eye blinks.
    struct CraftQuestGoodCharacterController : Component
    {
        using AnimState = EGoodAnimState;
        using Action = std::function<void()>;

        static inline Link<CraftQuestGoodCharacterController> I;

        Link<CustomAnimation> Animation; // his body
        Link<CustomAnimation> Armor, Hand, Eye;
        Required<Object> ArmorPlace, HandPlace, EyePlace, HeroChestPosition;
        float AnimationTimer = 0; // seconds since he was last asked to move
        AnimState CurrentAnimState = AnimState::Idle;

        FIELDS_AFTER(Component, ArmorPlace, HandPlace, EyePlace, HeroChestPosition)

        void PlayAnimation(AnimState state, Action startAction = nullptr, Action endAction = nullptr,
                           std::function<void(int)> onFrame = nullptr);
        void DoMagic(Action onEnd); // it runs when the magic strikes

        void OnWake() override;
        void OnFrame() override;

    private:
        void Blink();
        void ShowArmor();
    };
}
