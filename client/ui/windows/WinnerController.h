/*
 * Declares the window for a won box, with the parts it animates and the times it keeps.
 */
#pragma once

#include "common/player/rewards/LootboxInfo.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct AuraRotatorController;
    struct SimpleAnimator;
    struct WindowShowHideHelper;

    // The coat of arms of a box that was won. After a while it bursts, and the loot flies to the counters.
    struct WinnerController : Component
    {
        Required<SimpleAnimator> Animator;
        Required<Text> Title, LootInfo;
        Required<Platform::Image> TaskImage, Image, Fon;
        Required<WindowShowHideHelper> Shower;
        Required<AuraRotatorController> Aura;
        Required<Transform> LootAnimashkaRoot;
        // LifeTime counts from the moment Shower has called back, AnimashkaDelay from Close to the
        // flight of the loot. Both are in seconds.
        float LifeTime = 11, ShowTimeMultiplier = 1.5f, AnimashkaDelay = 3;

        FIELDS_AFTER(Component, Animator, Title, LootInfo, TaskImage, Image, Fon, Shower, Aura, LootAnimashkaRoot,
                     LifeTime, ShowTimeMultiplier, AnimashkaDelay)
        OPERATIONS(&WinnerController::Close, &WinnerController::OnClickClose)

        LootboxInfo Loot;
        // Set by the first Close and cleared by ShowImmidiate, so one showing bursts once.
        bool IsClosing = false;

        void OnWake() override;

        void Show(const LootboxInfo& loot);
        void ShowImmidiate();
        void Close();
        void OnClickClose();
    };
}
