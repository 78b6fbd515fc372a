#pragma once

#include <functional>

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    ENUM(EGoodAnimState, int, Idle, Fear, Hurt, Attack, Talk, Death, Win, Appear, ArmorHurt, Wear, Unwear)

    // The player's helper beside the board. A hired hero in armour takes his place, who hardly moves: only his eye
    // blinks.
    struct CraftQuestGoodCharacterController : Component
    {
        using AnimState = EGoodAnimState;
        using Action = std::function<void()>;

        static inline Link<CraftQuestGoodCharacterController> I;

        Required<CustomAnimation> Animation; // his body
        Required<CustomAnimation> Armor, Hand, Eye;
        Required<Object> HeroChestPosition;
        Ref<Sprite> MainArmorBodyNoEye, MainArmorBodyWithEye; // the hired hero
        float AnimationTimer = 0;                             // seconds since he was last asked to move
        AnimState CurrentAnimState = AnimState::Idle;

        FIELDS_AFTER(Component, Animation, Armor, Hand, Eye, HeroChestPosition, MainArmorBodyNoEye,
                     MainArmorBodyWithEye)

        void PlayAnimation(AnimState state, Action startAction = nullptr, Action endAction = nullptr,
                           std::function<void(int)> onFrame = nullptr);
        void DoMagic(Action onEnd); // it runs when the magic strikes

        void OnWake() override;
        void OnFrame() override;

    private:
        void Blink();
        void ShowBody(const Ref<Sprite>& body); // while a hero is hired
        void ShowArmor();

        Action pending_; // for the end of the present movement
    };
}
