/*
 * Spreads the work of occlusion culling over the frames by how much the camera moves. Switching it
 * on hands over the scene's renderers and fills a backlog of jobs; each frame then adds the
 * camera's movement to the backlog and spends a part of it. The switch also tells HiderObject
 * whether to look for culling colliders.
 */
#include "client/terrain/view/CullingExt.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/HiderObject.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/Tags.h"
#include "client/ui/UIController.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/OcclusionCulling.h"

namespace Trelvane::Client
{
    RECORDS(CullingExt)

    namespace
    {
        // The culling does twice two to the power of these in a frame.
        constexpr int JobsMax = 9, JobsMin = 3;
        constexpr int JobsNeedMax = 100;
    }

    void CullingExt::OnWake()
    {
        I = this;
        GameEvents::DoOnPlayerEnter(this, [this] { SwitchCulling(PlayerOptions::I().Culling); });
    }

    void CullingExt::OnEnable()
    {
        Listen(GameEvents::OnPodval, [this](EHeroPlace) { SwitchCulling(); });
    }

    void CullingExt::OnFrame()
    {
        if (PlayerOptions::I().Culling)
            SetUpdateSpeedFromCameraPos();
    }

    void CullingExt::SwitchCulling()
    {
        Culling->SetOrthographic(CameraSystem::I && CameraSystem::I->ViewMode() == ECameraMode::TacticMode);
        SwitchCulling(PlayerOptions::I().Culling);
    }

    void CullingExt::SwitchCulling(bool enable)
    {
        // A new start owes the full backlog, so the first frames run at the highest rate even if
        // the camera stands still.
        jobsNeed_ = JobsNeedMax;
        HiderObject::UseCulling = enable;
        for (auto* collider : Culling->Colliders())
            collider->SetActive(enable);
        Culling->SetEnabled(enable);
        if (!enable || !UIController::Game3d)
            return;
        for (auto* renderer : UIController::Game3d->GetComponentsBelow<MeshRenderer>())
            if (renderer->GetObject().Layer != Layers::Decal && renderer->GetObject().Tag != Tags::MainPlayer)
                Culling->Add(*renderer);
    }

    void CullingExt::SetUpdateSpeedFromCameraPos()
    {
        constexpr float jobsPerMetre = 128;

        const auto& eye = Culling->GetTransform();
        const float moved =
            jobsPerMetre * Vector3::Distance(eye.Position(), oldPos_) + Quaternion::Angle(eye.Rotation(), oldRot_);
        // The cap before the cut to int keeps a jump across the map from overflowing. A step of
        // 0.05 metres adds 6, one of a metre the full 100.
        jobsNeed_ = std::min(jobsNeed_ + ToIntTruncated(std::min<float>(moved, JobsNeedMax)), JobsNeedMax);
        const int jobs = std::clamp(jobsNeed_, JobsMin, JobsMax);
        jobsNeed_ = std::max(jobsNeed_ - jobs, 0);
        // At rest 2 << 3 gives 16 a frame, at most 2 << 9 gives 1024. A backlog of 100 holds the
        // top rate for 11 still frames and leaves 1.
        Culling->JobsPerFrame = 2 << jobs;
        oldPos_ = eye.Position();
        oldRot_ = eye.Rotation();
    }
}
