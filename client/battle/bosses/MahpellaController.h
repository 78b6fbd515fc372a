#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/animation/Animator.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct TerraDataBehaviour;

    // The pyramid: it opens and fights only while the hero is near, and weakens for as long as he stays on its terra.
    struct MahpellaController : Component
    {
        Required<Animator> Anim;
        Required<Transform> CrystallMain;
        float MaxDistanceToPlayer = 8;
        Link<EnemyProfile> Profile;

        FIELDS_AFTER(Component, Anim, CrystallMain, MaxDistanceToPlayer)
        OPERATIONS(&MahpellaController::OnFlyStart, &MahpellaController::OnCloseOffEnd)

        void Init(TerraDataBehaviour& terra, EnemyProfile& profile);
        void Show();
        void Hide();
        bool IsShowed() const { return isShowed_; }

        // Called by its clips: it has opened, it has closed.
        void OnFlyStart();
        void OnCloseOffEnd();

        void OnStart() override;
        void OnFrame() override;
        void OnDisable() override;

    private:
        void SetColliders(bool areOn);

        Link<TerraDataBehaviour> terra_;
        float crystallMainBaseScale_ = 1;
        bool isShowed_ = false;
        bool isHided_ = true;
        FrameSkiper second_;
    };
}
