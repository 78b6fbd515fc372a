#include "client/terrain/view/CameraSystem.h"

#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/interface/Ring.h"
#include "platform/physics/Collider.h"
#include "platform/world/Decal.h"
#include "platform/world/FogMask.h"
#include "platform/world/Light.h"
#include "platform/world/LineRenderer.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/ParticleSystem.h"
#include "platform/world/SpriteRenderer.h"

namespace Trelvane::Client
{
    RECORDS(CameraSystem)

    auto CameraSystem::SetViewMode(ECameraMode) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetNearMode(bool) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetControl() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::UnsetControl() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::OnDragHandler(Vector2) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::OnZoom(float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::Zoom(float, float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::Rotate(float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::RotateImmidiate(float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::RotateToPlayer(bool) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto CameraSystem::SetPosition(Vector3) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::GotoSocial() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::Shake(float, int) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedToImmidiate(const Transform&) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedToImmidiate(Vector3, Vector3) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedTo(const Transform&, float, bool, bool) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedTo(Vector3, Vector3, float, bool, bool) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedTo(Vector3, float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedTo(float, float, float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveFixedStop(float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveTo(Vector3, float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveTo(float, float, float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveCam(Vector2) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::MoveCam(int) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::ShowHeroWithPrinter(float) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::GetMovePoint(Vector3, Vector2) -> Vector3
    {
        NOT_BUILT_VALUE;
    }

    auto CameraSystem::SetCameraPerspective() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetCameraOrthographic() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetRender(ERenderPath) -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::IsInScreen(Vector3, float) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto CameraSystem::IsInScreenUI(Vector2, float) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto CameraSystem::IsCameraInBattleRadius(Vector2) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto CameraSystem::EnableEffect(const ComponentClass& kind, bool show) -> void
    {
        const auto* camera = Platform::Camera::Main();
        if (!camera)
            return Log::Error("EnableEffect " + kind.Name + ": MainCamera == null");
        for (const auto& component : camera->GetObject().Components())
            if (&component->Class() == &kind)
                return component->SetEnabled(show);
        Log::Error("No " + kind.Name + " on camera");
    }

    auto CameraSystem::SetFPSMax() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetFPSNorm() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetFPS60() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetFPS30() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetFPSLoad() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::SetFPSWait() -> void
    {
        NOT_BUILT;
    }

    auto CameraSystem::OnWake() -> void
    {
        I = this;
    }

    auto CameraSystem::OnStart() -> void {}

    auto CameraSystem::OnLateFrame() -> void {}
}
