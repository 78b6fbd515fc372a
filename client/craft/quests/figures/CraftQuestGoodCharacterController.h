#pragma once

#include <functional>

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    ENUM(EGoodAnimState, int, Idle, Fear, Hurt, Attack, Talk, Death, Win, Appear, ArmorHurt, Wear, Unwear)

    // The player's helper beside the board. In a hired hero's armour he hardly moves: only its eye blinks.
    struct CraftQuestGoodCharacterController : Component
    {
        using AnimState = EGoodAnimState;
        using Action = std::function<void()>;

        static inline Link<CraftQuestGoodCharacterController> I;

        Required<CustomAnimation> Animation; // his body
        Required<CustomAnimation> Armor, Hand, Eye;
        Required<Object> HeroChestPosition;
        float AnimationTimer = 0; // seconds since he was last asked to move
        AnimState CurrentAnimState = AnimState::Idle;

        FIELDS_AFTER(Component, Animation, Armor, Hand, Eye, HeroChestPosition)

        void PlayAnimation(AnimState state, Action startAction = nullptr, Action endAction = nullptr,
                           std::function<void(int)> onFrame = nullptr);
        void DoMagic(Action onEnd); // it runs when the magic strikes

        void OnWake() override;
        void OnFrame() override;

    private:
        void Blink();
        void ShowArmor();

        Action pending_; // for the end of the present movement
    };
}
